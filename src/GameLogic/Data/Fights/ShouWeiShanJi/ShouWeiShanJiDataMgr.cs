namespace GameLogic;

/// <summary>The mountain watch: what it offers, how well the player has stood there, and what he has taken for it.</summary>
public sealed class ShouWeiShanJiDataMgr : BaseLogicSys<ShouWeiShanJiDataMgr>
{
    sealed class State
    {
        public CSNotifyGuardBlitzCfg Cfg = new();
        public CSNotifyGuardBlitzData Own = new();
    }

    static State S => PerRole<State>.Now;

    public CSNotifyGuardBlitzCfg ShouWeiShanJiCfg => S.Cfg;
    public CSNotifyGuardBlitzData ShouWeiShanJiData => S.Own;

    public void UpdtaShouWeiShanJiCfg(CSNotifyGuardBlitzCfg cfg)
    {
        S.Cfg = cfg;
        GameEvent.Get<IShouWeiShanJiUI>().ShouWeiShanJiDataChange();
    }

    public void UpdtaShouWeiShanJiData(CSNotifyGuardBlitzData data)
    {
        S.Own = data;
        GameEvent.Get<IShouWeiShanJiUI>().ShouWeiShanJiDataChange();
    }

    public int Difficult => Math.Max(1, S.Own.Difficult);

    public CSGuardBlitzDifficultEntry? GetShouWeiDiffCfg(uint diff) =>
        S.Cfg.DifficultList.Take((int)S.Cfg.DifficultCnt).FirstOrDefault(entry => entry.Difficult == diff);

    public IEnumerable<CSGuardBlitzScoreAwardEntry> ScoreAwards => S.Cfg.ScoreAwardList.Take((int)S.Cfg.ScoreAwardCnt);
    public IEnumerable<CSGuardBlitzTreasuryAwardEntry> TreasuryAwards => S.Cfg.TreasuryAwardList.Take((int)S.Cfg.TreasuryAwardCnt);

    public static uint Tokens => Ui.Me?.GetMoney(CurrencyType.CURRENCY_JADEITE_TOKEN) ?? 0;

    public bool GetAwardIsRec(uint id) => S.Own.ScoreAwardList.Take((int)S.Own.ScoreAwardCnt).Contains(id);

    public bool GetBaoKuFreeAwardIsRec(uint id) => Taken(id) != null;

    public bool GetBaoKuHighAwardIsRec(uint id) => Taken(id) is { IsSenior: 1 };

    CSGuardBlitzTreasuryEntry? Taken(uint id) =>
        S.Own.TreasuryAwardList.Take((int)S.Own.TreasuryAwardCnt).FirstOrDefault(entry => entry.ID == id);

    public bool IsShouWeiScoreAwardRed() =>
        ScoreAwards.Any(award => award.NeedDailyMaxScore <= S.Own.DailyMaxScore && !GetAwardIsRec(award.ID));

    public bool IsShouWeiBaoKuAwardRed() => TreasuryAwards.Any(award => award.NeedToken <= Tokens && IsLeft(award));

    /// <summary>The key to the upper shelf.</summary>
    public bool HasKey => S.Own.IsSeniorTreasury == 1;

    /// <summary>There is something that he may take once he holds enough.</summary>
    public bool IsLeft(CSGuardBlitzTreasuryAwardEntry shelf) =>
        !GetBaoKuFreeAwardIsRec(shelf.ID) || HasKey && !GetBaoKuHighAwardIsRec(shelf.ID);

    /// <summary>True when it was opened today.</summary>
    public bool IsTodayFirstClick() => S.Own.IsClick == 1;
}
