namespace GameLogic;

/// <summary>The spirit towers: which one is open, how far the player has come in each, and who came farthest.</summary>
public sealed class ElementTeamDataMgr : BaseLogicSys<ElementTeamDataMgr>
{
    sealed class State
    {
        public CSNotifyElementTeamData Own = new();
        public CSNotifyElementTeamGroupData First = new();

        /// <summary>The first news of a tower is no news.</summary>
        public bool TellsNews;
    }

    static State Current => PerRole<State>.Now;

    static ElementTeamCfgMgr Tables => ElementTeamCfgMgr.Instance;

    public void HandleElementTeamData(CSNotifyElementTeamData push)
    {
        if (push.TodayTowerID != GetTodayTower())
            Current.TellsNews = false;
        Current.Own = push;
        GameEvent.Get<IElementTeamUI>().RefreshData();
    }

    public void HandleElementTeamGroupData(CSNotifyElementTeamGroupData push)
    {
        Current.First = push;
        GameEvent.Get<IElementTeamUI>().RefreshGroupData();
    }

    public bool CanShowBattleInfoUI
    {
        get => Current.TellsNews;
        set => Current.TellsNews = value;
    }

    public CSNotifyElementTeamData GetData() => Current.Own;

    public CSNotifyElementTeamGroupData GetRankData() => Current.First;

    /// <summary>0: none is open.</summary>
    public int GetTodayTower() => Current.Own.TodayTowerID;

    /// <summary>The chapter of the tower that is open; 0: none.</summary>
    public int GetTodayToewrLevelId() => Tables.GetTowerConfig(GetTodayTower())?.ChapterID ?? 0;

    public int GetBattleNum() => Current.Own.TodayBattleNum;

    public CSElementTowerEntry? GetTowerEntry(int towerId) =>
        Current.Own.TowerList.Take((int)Current.Own.TowerCnt).FirstOrDefault(tower => tower.TowerID == towerId);

    public CSElementTowerEntry? GetTodayTowerEntry() => GetTowerEntry(GetTodayTower());

    /// <summary>Battles that today has in all.</summary>
    public int Battles => Tables.Param(ElementTeamParam.FreeBattles) + Current.Own.BuyBattleNum;

    /// <summary>Battles left today.</summary>
    public int CheckCanBattle() => Math.Max(0, Battles - Current.Own.TodayBattleNum);

    public int PurchasesLeft => Math.Max(0, Tables.Param(ElementTeamParam.MostBattlesBought) - Current.Own.BuyBattleNum);
    public LadderPriceConfig? NextPrice =>
        LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Tables.Param(ElementTeamParam.BattlePriceID), Current.Own.BuyBattleNum + 1);

    /// <summary>Somebody whose best floor lies far from his own does not climb with him.</summary>
    public bool IsTooFar(int floor) =>
        Math.Abs((int)(GetTodayTowerEntry()?.MaxFloor ?? 0) - floor) > Tables.Param(ElementTeamParam.FloorsApart);

    /// <summary>Where a climb begins.</summary>
    public int StartFloor => StartFloorWith(TeamSys.Instance.GetTeammateDatas() is [var partner, ..] ? partner.ElemFloor : int.MaxValue);

    /// <summary>The partner who has seen less decides.</summary>
    public int StartFloorWith(int partnersBest) =>
        Math.Max(
            1,
            Math.Min((int)(GetTodayTowerEntry()?.MaxFloor ?? 0), partnersBest) - 1 - Tables.Param(ElementTeamParam.FloorsBelowBest)
        );
}
