namespace GameLogic;

/// <summary>Totem Bump: tries, scores, and what they bring.</summary>
public sealed class PengPengTuTengDataMgr : BaseLogicSys<PengPengTuTengDataMgr>
{
    sealed class State
    {
        public CSNotifyPPTTCfg Cfg = new();
        public CSNotifyPPTTData Own = new();
    }

    static State Current => PerRole<State>.Now;

    static int Param(FuncIdDef id) => ParamConfigMgr.Instance.GetIntParam(id);

    public void UpdatePPTuTengNotifyCfg(CSNotifyPPTTCfg cfg)
    {
        Current.Cfg = cfg;
        GameEvent.Get<IPPTuTengUI>().RefreshPPTTCfg();
    }

    public void UpdatePPTuTengNotifyData(CSNotifyPPTTData data)
    {
        Current.Own = data;
        GameEvent.Get<IPPTuTengUI>().RefreshPPTTData();
    }

    public IEnumerable<CSPPTTScoreAwardEntry> ScoreAwardList => Current.Cfg.ScoreAwardList.Take((int)Current.Cfg.ScoreAwardCnt);
    public IEnumerable<CSPPTTFinChapterAwardEntry> ChapterAwardList => Current.Cfg.ChapterAwardList.Take((int)Current.Cfg.ChapterAwardCnt);
    public uint MaxScore => Current.Own.MaxScore;
    public uint DailyMaxScore => Current.Own.DailyMaxScore;

    /// <summary>Runs that today has in all.</summary>
    public int Runs => Param(FuncIdDef.PengPengTuTengFreeBattleNum) + Current.Own.BuyBattleNum;
    public int RunsLeft => Math.Max(0, Runs - Current.Own.TodayBattleNum);
    public int PurchasesLeft => Math.Max(0, Param(FuncIdDef.PengPengTuTengMaxBuyBattleNum) - Current.Own.BuyBattleNum);
    public LadderPriceConfig? NextPrice =>
        LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Param(FuncIdDef.PengPengTuTengBuyBattleID), Current.Own.BuyBattleNum + 1);
    public ChapterConfig? Chapter =>
        LevelCfgMgr.Instance.GetChapterCfg(LevelCfgMgr.Instance.PengPengTuTengChapterID, LevelDifficultType.DifficultNormal);

    public bool CheckScoreAwardIsGetById(uint id) => Current.Own.ScoreAwardList.Take((int)Current.Own.ScoreAwardCnt).Contains(id);

    public bool CheckScoreAwardCanGet(uint need) => DailyMaxScore >= need;

    public bool CheckScoreAwardIsHave() =>
        ScoreAwardList.Any(award => CheckScoreAwardCanGet(award.NeedDailyMaxScore) && !CheckScoreAwardIsGetById(award.ID));

    /// <summary>What a run brings at the chapter that the player has come to.</summary>
    public CSPPTTFinChapterAwardEntry? GetCurChapterAward()
    {
        int chapter = ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        return ChapterAwardList.LastOrDefault(award => award.FinChapterID == chapter);
    }

    /// <summary>The role has opened the game today.</summary>
    public bool IsTodayFirstClick() => Current.Own.IsClick == 1;
}
