namespace GameLogic;

/// <summary>The mountain watch: what it offers, how well the player has stood there, and what he has taken for it.</summary>
public sealed class ShouWeiShanJiDataMgr : BaseLogicSys<ShouWeiShanJiDataMgr>
{
    sealed class State
    {
        public CSNotifyGuardBlitzCfg Cfg = new();
        public CSNotifyGuardBlitzData Own = new();
    }

    static State Current => PerRole<State>.Now;

    public CSNotifyGuardBlitzCfg ShouWeiShanJiCfg => Current.Cfg;
    public CSNotifyGuardBlitzData ShouWeiShanJiData => Current.Own;

    public void UpdtaShouWeiShanJiCfg(CSNotifyGuardBlitzCfg cfg)
    {
        Current.Cfg = cfg;
        GameEvent.Get<IShouWeiShanJiUI>().ShouWeiShanJiDataChange();
    }

    public void UpdtaShouWeiShanJiData(CSNotifyGuardBlitzData data)
    {
        Current.Own = data;
        GameEvent.Get<IShouWeiShanJiUI>().ShouWeiShanJiDataChange();
    }

    public int Difficult => Math.Max(1, Current.Own.Difficult);

    public CSGuardBlitzDifficultEntry? GetShouWeiDiffCfg(uint diff) =>
        Current.Cfg.DifficultList.Take((int)Current.Cfg.DifficultCnt).FirstOrDefault(entry => entry.Difficult == diff);

    public IEnumerable<CSGuardBlitzScoreAwardEntry> ScoreAwards => Current.Cfg.ScoreAwardList.Take((int)Current.Cfg.ScoreAwardCnt);
    public IEnumerable<CSGuardBlitzTreasuryAwardEntry> TreasuryAwards =>
        Current.Cfg.TreasuryAwardList.Take((int)Current.Cfg.TreasuryAwardCnt);

    public static uint Tokens => Game.Me?.GetMoney(CurrencyType.CURRENCY_JADEITE_TOKEN) ?? 0;

    public bool GetAwardIsRec(uint id) => Current.Own.ScoreAwardList.Take((int)Current.Own.ScoreAwardCnt).Contains(id);

    public bool GetBaoKuFreeAwardIsRec(uint id) => Taken(id) != null;

    public bool GetBaoKuHighAwardIsRec(uint id) => Taken(id) is { IsSenior: 1 };

    CSGuardBlitzTreasuryEntry? Taken(uint id) =>
        Current.Own.TreasuryAwardList.Take((int)Current.Own.TreasuryAwardCnt).FirstOrDefault(entry => entry.ID == id);

    public bool IsShouWeiScoreAwardRed() =>
        ScoreAwards.Any(award => award.NeedDailyMaxScore <= Current.Own.DailyMaxScore && !GetAwardIsRec(award.ID));

    public bool IsShouWeiBaoKuAwardRed() => TreasuryAwards.Any(award => award.NeedToken <= Tokens && IsLeft(award));

    /// <summary>The key to the upper shelf.</summary>
    public bool HasKey => Current.Own.IsSeniorTreasury == 1;

    /// <summary>There is something that he may take once he holds enough.</summary>
    public bool IsLeft(CSGuardBlitzTreasuryAwardEntry shelf) =>
        !GetBaoKuFreeAwardIsRec(shelf.ID) || HasKey && !GetBaoKuHighAwardIsRec(shelf.ID);

    /// <summary>True when it was opened today.</summary>
    public bool IsTodayFirstClick() => Current.Own.IsClick == 1;
}
