using static ResDef.FuncType;

namespace GameLogic;

/// <summary>Which of the challenge modes have something to do.</summary>
static class ChallengeRed
{
    /// <summary>What may change the answers.</summary>
    public static readonly AnyEvent[] Changes =
    [
        IPPTuTengUI_Event.RefreshPPTTData,
        IIslandAdventureUI_Event.UpdateIslandAdventureData,
        IFiveElementCellarUI_Event.FiveElementCellarDataChange,
        IMHZBUI_Event.UpdateMHZBData,
        IMHZBUI_Event.UpdateMHZBMatchPlayerListData,
        IMHZBUI_Event.UpdateMHZBRedPoint,
        ITerritoryUI_Event.FreshTerrOpenRed,
        ITerritoryUI_Event.UpdateTerrAllData,
        ISummonDisUI_Event.FreshDisOpenRed,
        ISummonDisUI_Event.UpdateSumDisRoleData,
        ILeagueUI_Event.OnLeagueMazeMapDataChg,
        ILeagueUI_Event.UpdateRedNode,
        ICommUI_Event.UpdateRedData,
        IXianYuanMainUI_Event.UpdateXianYuanData,
        IPvpUI_Event.PvpAwardDataChange,
        IXianYuanMainUI_Event.UpdateXianYuanGiftData,
    ];

    /// <summary>For the entrance to all of them.</summary>
    public static bool Any()
    {
        foreach (var mode in MainActivityConfigMgr.Instance.GetChallengActivityCfgsList())
            if (IsOn(mode))
                return true;
        return false;
    }

    /// <summary>The arena and the dispatch of summons can be entered while their activity is closed.</summary>
    public static bool IsAlwaysShown(uint mode) => (FuncType)mode is FUNC_TYPE_MHZB or FUNC_TYPE_SUMMON_DISPATCH;

    public static bool IsOn(ChallengeActivityCfg mode) =>
        (
            IsAlwaysShown(mode.ChallengeID)
            || Game.IsOpen((FuncType)mode.ChallengeID) && (mode.ActivityType == 0 || Game.IsOpen((ActivityType)mode.ActivityType))
        )
        && (FuncType)mode.ChallengeID switch
        {
            FUNC_TYPE_MHZB => MHZBDataMgr.Instance is var arena
                && (
                    arena.CheckHaveNewUnit()
                    || arena.CheckHaveCanFightUnit()
                    || RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeMHZBRankChange)
                    || RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeMHZBBattleRecord)
                    || arena.CheckCanReceiveHangBooty()
                ),
            FUNC_TYPE_WLMZ => FuncOpenMgr.Instance.CheckRedNoteByFuncType(FUNC_TYPE_WLMZ),
            FUNC_TYPE_ELEMENT_TEAM => ElementTeamDataMgr.Instance.CheckCanBattle() > 0,
            FUNC_TYPE_TERRITORY => TerritoryDataMgr.Instance is var land
                && (land.CheckTaskRed() || land.CheckTerrLogRed() || land.CheckResRewardRed()),
            FUNC_TYPE_XIANYUAN => XianYuanDataMgr.Instance is var seats
                && (seats.CheckCollectReward() || seats.CheckChallangeRecord() || seats.CheckChallangeGift()),
            FUNC_TYPE_LEAGUE_CHALLENGE => LeagueDataMgr.Instance.HaveChallengeRed(),
            FUNC_TYPE_SUMMON_DISPATCH => SummonDispatchDataMgr.Instance is var dispatch
                && (dispatch.CheckDisLogRed() || dispatch.CheckDisTimeFullRed()),
            FUNC_TYPE_LEAGUE_MAZE => LeagueDataMgr.Instance.HaveMazeRedNode(),
            FUNC_TYPE_WUXINGDUNGEON => CanEndCellar(),
            FUNC_TYPE_PPTT_GAME => PengPengTuTengDataMgr.Instance.CheckScoreAwardIsHave(),
            FUNC_TYPE_ISLAND_ADVENTURE_GAME => IslandAdventureDataMgr.Instance.CheckScoreAwardCanGet(),
            _ => false,
        };

    /// <summary>Not looked at yet, most of them today. Each mode remembers its own look.</summary>
    static bool IsNew(ChallengeActivityCfg mode) =>
        (
            IsAlwaysShown(mode.ChallengeID)
            || Game.IsOpen((FuncType)mode.ChallengeID) && (mode.ActivityType == 0 || Game.IsOpen((ActivityType)mode.ActivityType))
        )
        && (FuncType)mode.ChallengeID switch
        {
            FUNC_TYPE_TERRITORY => TerritoryDataMgr.Instance.CheckIsFirstOpen(),
            FUNC_TYPE_SUMMON_DISPATCH => SummonDispatchDataMgr.Instance.CheckDayClickRed(),
            FUNC_TYPE_PPTT_GAME => !PengPengTuTengDataMgr.Instance.IsTodayFirstClick(),
            FUNC_TYPE_ISLAND_ADVENTURE_GAME => !IslandAdventureDataMgr.Instance.IsClick(),
            _ => false,
        };

    public static News NewsOf(ChallengeActivityCfg mode) => new(() => IsNew(mode), () => { });

    /// <summary>For the entrance to all of them.</summary>
    public static readonly News All = new(
        () =>
        {
            foreach (var mode in MainActivityConfigMgr.Instance.GetChallengActivityCfgsList())
                if (IsNew(mode))
                    return true;
            return false;
        },
        () => { }
    );

    static bool CanEndCellar() =>
        FiveElementCellarDataMgr.Instance is var cellar
        && cellar.GetFiveElemInfo() is var state
        && !cellar.GetIsRecFinalReward()
        && (
            state.HeZuiChuCount > 0
            || state.CurLayer == FiveElemCellarConfigMgr.Instance.GetIntParam(WuXingDungeonFuncID.WX_DUNGEON_MAX_FLOOR_COUNT)
                && state.BossState == WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_DEFEAT
        );
}
