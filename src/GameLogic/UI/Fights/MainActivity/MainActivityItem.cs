using static ResDef.FuncType;

namespace GameLogic;

using static Door;

/// <summary>One challenge mode.</summary>
public sealed partial class MainActivityItem
{
    ChallengeActivityCfg m_challengeActivityCfg = null!;

    FuncType Func => (FuncType)m_challengeActivityCfg.ChallengeID;
    FuncOpenConfig? Function => FuncOpenCfgMgr.Instance.GetFuncOpenCfg(m_challengeActivityCfg.ChallengeID);
    bool IsOpen => m_challengeActivityCfg.ActivityType == 0 || Game.IsOpen((ActivityType)m_challengeActivityCfg.ActivityType);

    protected override void RegisterEvent() => On(ICommUI_Event.UpdateActivityNextOpenTime, (activity, time) =>
        {
            if (activity == m_challengeActivityCfg.ActivityType)
                NextStartTimer(time);
        });

    /// <summary>null: no such mode in this game.</summary>
    Door? Way =>
        Func switch
        {
            FUNC_TYPE_ELEMENT_TEAM => To<ElementTeamMainUI>() with { Open = EnterTower },
            FUNC_TYPE_WLMZ => To<PvpMainUI>(),
            FUNC_TYPE_MHZB => Ask(IMHZBUI_Event.ShowMHZBMainUI, false, true),
            FUNC_TYPE_TERRITORY => Ask(ITerritoryUI_Event.ShowTerrMainUI) with { Open = EnterTerritory },
            FUNC_TYPE_XIANYUAN => Ask(IXianYuanMainUI_Event.ShowXianYuanUI, XianYuanUI.Mountain),
            FUNC_TYPE_LEAGUE_CHALLENGE => Ask(ILeagueUI_Event.ShowLeagueChallengeUI) with { Open = EnterLeagueChallenge },
            FUNC_TYPE_SUMMON_DISPATCH => To<SummonDispatchMainUI>() with { Open = EnterDispatch },
            FUNC_TYPE_LEAGUE_MAZE => Ask(ILeagueUI_Event.EnterMazeFunc) with { Open = EnterMaze },
            FUNC_TYPE_WUXINGDUNGEON => Ask(IFiveElementCellarUI_Event.ShowFiveElementCellarUI),
            FUNC_TYPE_PPTT_GAME => Ask(IPPTuTengUI_Event.ShowPPTuTengUI) with { Open = EnterTotems },
            FUNC_TYPE_ISLAND_ADVENTURE_GAME => Ask(IIslandAdventureUI_Event.ShowIslandAdventureMainUI) with { Open = EnterIsland },
            _ => null,
        };

    public void RefreshUI(ChallengeActivityCfg mode)
    {
        m_challengeActivityCfg = mode;
        bool unlocked = Game.IsOpen(Func) && Way?.Exists() == true;
        m_imgBg.Set(mode.ActivityBg);
        m_textTitle.Set(Function?.FuncName ?? "");
        m_textTipDec.Set(mode.OpenTimeText);
        foreach (var label in (Text[])[m_textTitle, m_textTipDec, m_textTimer])
            if (mode.OutlineColor != "" && label.Node.Get<TextOutline>() is { } outline)
                outline.Color = UICommonCfg.ParseColor(mode.OutlineColor);
        m_awards.Fill<BootyConfig>(BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)mode.PreviewRewardId), (cell, row) =>
        {
            var shown = BootyHelper.GetBaseShowData(row);
            cell.InitItem(shown, isShowNum: false);
            cell.Click(() => EquipItem.SimpleClickBootyFunc(shown));
        });
        m_textTimer.Show(unlocked && IsOpen);
        bool covered = !unlocked || !IsOpen && !ChallengeRed.IsAlwaysShown(mode.ChallengeID);
        m_btnUnlock.Show(covered);
        m_btnOpenActivity.Show(!covered);
        m_textLockDes.Set(Function is { } row ? FuncOpenCfgMgr.When(row) : "");
        if (unlocked)
            StartTimer();
        RefreshRed();
    }

    public void RefreshRed() => m_goRedPoint.Show(ChallengeRed.IsOn(m_challengeActivityCfg), ChallengeRed.NewsOf(m_challengeActivityCfg));

    // ---- until it ends, or until it opens
    void StartTimer()
    {
        long? end = ActivityDataMgr.Instance.GetActivityEntry((int)m_challengeActivityCfg.ActivityType)?.EndTime;
        bool ends = IsOpen && end > TimeUtil.GetServerSeconds();
        m_textTimer.Show(ends);
        m_textTimer.CountDown(ends ? end : null, TimeLeft.In(ID_LABEL_MAIN_ACTIVITY_END_TIP, Days), RefreshAll);
        if (!IsOpen)
            MainActivityNetMgr.Instance.GetActivityNextOpenTimeReq((int)m_challengeActivityCfg.ActivityType);
    }

    /// <summary>The server knows when it opens next.</summary>
    void NextStartTimer(int time)
    {
        if (time - TimeUtil.GetServerSeconds() < 1)
            m_textLockDes.Set(ID_LABEL_MAIN_ACTIVITY_NOT_OPEN_TIP);
        else
            m_textLockDes.CountDown(time, TimeLeft.In(ID_LABEL_MAIN_ACTIVITY_OPEN_TIP, Days), RefreshAll);
    }

    void RefreshAll() => Parent?.RefreshLater();

    static string Days(long seconds) => TimeUtil.GetFormatTime(seconds, FormatTimeType.DayHourMinSecType, " : ");

    void OnClickUnlockBtn()
    {
        if (Game.IsOpen(Func, tip: true) && !Ui.Refuse(Way?.Exists() != true, ID_TIPS_NOT_OPEN) && !IsOpen)
            UISys.Mgr.ShowTipMsg(m_challengeActivityCfg.OpenTimeText);
    }

    // ---- the way in
    void OnClickOpenActivityBtn() => Way?.Open();

    /// <summary>A team of the story does not climb: its partners part first.</summary>
    static void EnterTower()
    {
        var open = To<ElementTeamMainUI>().Open;
        if (TeamSys.Instance.IsInTeam())
            SoloDoor.Ask(open, open);
        else
            open();
    }

    void EnterLeagueChallenge()
    {
        if (!IsMember(ID_LABEL_LEAGUE_NOT_JOIN_LEAGUE))
            return;
        LeagueDataMgr.Instance.IsEnterByLeague = false;
        GameEvent.Get<ILeagueUI>().ShowLeagueChallengeUI();
    }

    void EnterMaze()
    {
        if (IsMember(ID_LABEL_LEAGUE_MAZE_ENTER_TIP))
            GameEvent.Get<ILeagueUI>().EnterMazeFunc();
    }

    static void EnterTotems()
    {
        if (!PengPengTuTengDataMgr.Instance.IsTodayFirstClick())
            PengPengTuTengNetMgr.Instance.PPTTClickReq(1);
        GameEvent.Get<IPPTuTengUI>().ShowPPTuTengUI();
    }

    static void EnterIsland()
    {
        if (!IslandAdventureDataMgr.Instance.IsClick())
            IslandAdventureNetMgr.Instance.IslandAdventureClickReq();
        GameEvent.Get<IIslandAdventureUI>().ShowIslandAdventureMainUI();
    }

    bool IsMember(TextDefine missing) => Game.IsOpen(Func, tip: true) && !Ui.Refuse(!LeagueDataMgr.Instance.IsInLeague, missing);

    static void EnterTerritory()
    {
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        if (saved.IsClickTerrActiveItem != 1)
        {
            saved.IsClickTerrActiveItem = 1;
            saved.Save();
            GameEvent.Get<ITerritoryUI>().FreshTerrOpenRed();
        }
        GameEvent.Get<ITerritoryUI>().ShowTerrMainUI();
    }

    void EnterDispatch()
    {
        if (!Game.IsOpen(Func))
            return;
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        saved.LastClickMazeActivityItemTime = TimeUtil.GetServerSeconds();
        saved.Save();
        GameEvent.Get<ISummonDisUI>().FreshDisOpenRed();
        if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_SUMMON_DIS))
            Ui.Open<SummonDispatchMainUI>();
        else
            Ui.Open<SummonDispatchNotOpenUI>();
    }
}
