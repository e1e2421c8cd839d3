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

    static State S => PerRole<State>.Now;

    static ElementTeamCfgMgr Cfg => ElementTeamCfgMgr.Instance;

    public void HandleElementTeamData(CSNotifyElementTeamData push)
    {
        if (push.TodayTowerID != GetTodayTower())
            S.TellsNews = false;
        S.Own = push;
        GameEvent.Get<IElementTeamUI>().RefreshData();
    }

    public void HandleElementTeamGroupData(CSNotifyElementTeamGroupData push)
    {
        S.First = push;
        GameEvent.Get<IElementTeamUI>().RefreshGroupData();
    }

    public bool CanShowBattleInfoUI
    {
        get => S.TellsNews;
        set => S.TellsNews = value;
    }

    public CSNotifyElementTeamData GetData() => S.Own;

    public CSNotifyElementTeamGroupData GetRankData() => S.First;

    /// <summary>0: none is open.</summary>
    public int GetTodayTower() => S.Own.TodayTowerID;

    /// <summary>The chapter of the tower that is open; 0: none.</summary>
    public int GetTodayToewrLevelId() => Cfg.GetTowerConfig(GetTodayTower())?.ChapterID ?? 0;

    public int GetBattleNum() => S.Own.TodayBattleNum;

    public CSElementTowerEntry? GetTowerEntry(int towerId) =>
        S.Own.TowerList.Take((int)S.Own.TowerCnt).FirstOrDefault(tower => tower.TowerID == towerId);

    public CSElementTowerEntry? GetTodayTowerEntry() => GetTowerEntry(GetTodayTower());

    /// <summary>Battles that today has in all.</summary>
    public int Battles => Cfg.Param(ElementTeamParam.FreeBattles) + S.Own.BuyBattleNum;

    /// <summary>Battles left today.</summary>
    public int CheckCanBattle() => Math.Max(0, Battles - S.Own.TodayBattleNum);

    public int PurchasesLeft => Math.Max(0, Cfg.Param(ElementTeamParam.MostBattlesBought) - S.Own.BuyBattleNum);
    public LadderPriceConfig? NextPrice =>
        LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Cfg.Param(ElementTeamParam.BattlePriceID), S.Own.BuyBattleNum + 1);

    /// <summary>Somebody whose best floor lies far from his own does not climb with him.</summary>
    public bool IsTooFar(int floor) =>
        Math.Abs((int)(GetTodayTowerEntry()?.MaxFloor ?? 0) - floor) > Cfg.Param(ElementTeamParam.FloorsApart);

    /// <summary>Where a climb begins.</summary>
    public int StartFloor => StartFloorWith(TeamSys.Instance.GetTeammateDatas() is [var partner, ..] ? partner.ElemFloor : int.MaxValue);

    /// <summary>The partner who has seen less decides.</summary>
    public int StartFloorWith(int partnersBest) =>
        Math.Max(1, Math.Min((int)(GetTodayTowerEntry()?.MaxFloor ?? 0), partnersBest) - 1 - Cfg.Param(ElementTeamParam.FloorsBelowBest));
}
