using static ResDef.FuncType;

namespace GameLogic;

/// <summary>One challenge mode.</summary>
public sealed partial class MainActivityItem
{
    ChallengeActivityCfg m_challengeActivityCfg = null!;

    FuncType Func => (FuncType)m_challengeActivityCfg.ChallengeID;
    FuncOpenConfig? Function => FuncOpenCfgMgr.Instance.GetFuncOpenCfg(m_challengeActivityCfg.ChallengeID);
    bool IsOpen => m_challengeActivityCfg.ActivityType == 0 || Ui.IsOpen((ActivityType)m_challengeActivityCfg.ActivityType);

    protected override void RegisterEvent() => On(ICommUI_Event.UpdateActivityNextOpenTime, (activity, time) =>
    {
        if (activity == m_challengeActivityCfg.ActivityType) NextStartTimer(time);
    });

    public void RefreshUI(ChallengeActivityCfg mode)
    {
        m_challengeActivityCfg = mode;
        bool unlocked = Ui.IsOpen(Func);
        m_imgBg.Set(mode.ActivityBg);
        m_textTitle.Set(Function?.FuncName ?? "");
        m_textTipDec.Set(mode.OpenTimeText);
        foreach (var label in (Text[])[m_textTitle, m_textTipDec, m_textTimer])
            if (mode.OutlineColor != "" && label.Node.Get<TextOutline>() is { } outline) outline.Color = UICommonCfg.ParseColor(mode.OutlineColor);
        m_awards.Fill<BootyConfig>(BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)mode.PreviewRewardId), (cell, row) =>
        {
            var shown = BootyHelper.GetBaseShowData(row);
            cell.InitItem(shown, isShowNum: false);
            cell.Click(() => EquipItem.SimpleClickBootyFunc(shown, 0, true, false, true, false));
        });
        m_textTimer.Show(unlocked && IsOpen);
        bool covered = !unlocked || !IsOpen && !ChallengeRed.IsAlwaysShown(mode.ChallengeID);
        m_btnUnlock.Show(covered);
        m_btnOpenActivity.Show(!covered);
        m_textLockDes.Set(Function?.NotOpenTipsDesc ?? "");
        if (unlocked) StartTimer();
        RefreshRed();
    }

    public void RefreshRed() => m_goRedPoint.Show(ChallengeRed.IsOn(m_challengeActivityCfg));

    // ---- until it ends, or until it opens
    void StartTimer()
    {
        long? end = ActivityDataMgr.Instance.GetActivityEntry((int)m_challengeActivityCfg.ActivityType)?.EndTime;
        bool ends = IsOpen && end > TimeUtil.GetServerSeconds();
        m_textTimer.Show(ends);
        m_textTimer.CountDown(ends ? end : null, TimeLeft.In(ID_LABEL_MAIN_ACTIVITY_END_TIP, Days), RefreshAll);
        if (!IsOpen) MainActivityNetMgr.Instance.GetActivityNextOpenTimeReq((int)m_challengeActivityCfg.ActivityType);
    }

    /// <summary>The server knows when it opens next.</summary>
    void NextStartTimer(int time)
    {
        if (time - TimeUtil.GetServerSeconds() < 1) m_textLockDes.Set(ID_LABEL_MAIN_ACTIVITY_NOT_OPEN_TIP);
        else m_textLockDes.CountDown(time, TimeLeft.In(ID_LABEL_MAIN_ACTIVITY_OPEN_TIP, Days), RefreshAll);
    }

    void RefreshAll() => Parent?.RefreshLater();

    static string Days(long seconds) => TimeUtil.GetFormatTime(seconds, FormatTimeType.DayHourMinSecType, " : ");

    void OnClickUnlockBtn()
    {
        if (Ui.IsOpen(Func, tip: true) && !IsOpen) UISys.Mgr.ShowTipMsg((Function?.FuncName ?? "") + m_challengeActivityCfg.OpenTimeText);
    }

    // ---- the way in
    void OnClickOpenActivityBtn()
    {
        switch (Func)
        {
            case FUNC_TYPE_ELEMENT_TEAM: EnterTower(); break;
            case FUNC_TYPE_MHZB: GameEvent.Get<IMHZBUI>().ShowMHZBMainUI(false, true); break;
            case FUNC_TYPE_TERRITORY: EnterTerritory(); break;
            case FUNC_TYPE_XIANYUAN: GameEvent.Get<IXianYuanMainUI>().ShowXianYuanUI(XianYuanUI.Mountain); break;
            case FUNC_TYPE_LEAGUE_CHALLENGE when IsMember(ID_LABEL_LEAGUE_NOT_JOIN_LEAGUE):
                LeagueDataMgr.Instance.IsEnterByLeague = false;
                GameEvent.Get<ILeagueUI>().ShowLeagueChallengeUI();
                break;
            case FUNC_TYPE_SUMMON_DISPATCH: EnterDispatch(); break;
            case FUNC_TYPE_LEAGUE_MAZE when IsMember(ID_LABEL_LEAGUE_MAZE_ENTER_TIP): GameEvent.Get<ILeagueUI>().EnterMazeFunc(); break;
            case FUNC_TYPE_WUXINGDUNGEON: GameEvent.Get<IFiveElementCellarUI>().ShowFiveElementCellarUI(); break;
            case FUNC_TYPE_PPTT_GAME:
                if (!PengPengTuTengDataMgr.Instance.IsTodayFirstClick()) PengPengTuTengNetMgr.Instance.PPTTClickReq(1);
                GameEvent.Get<IPPTuTengUI>().ShowPPTuTengUI();
                break;
            case FUNC_TYPE_ISLAND_ADVENTURE_GAME:
                if (!IslandAdventureDataMgr.Instance.IsClick()) IslandAdventureNetMgr.Instance.IslandAdventureClickReq();
                GameEvent.Get<IIslandAdventureUI>().ShowIslandAdventureMainUI();
                break;
        }
    }

    bool IsMember(TextDefine missing) => Ui.IsOpen(Func, tip: true) && !Ui.Refuse(!LeagueDataMgr.Instance.IsInLeague, missing);

    static void EnterTower()
    {
        Action open = Door.Window("ElementTeamMainUI").Open;
        if (TeamSys.Instance.IsInTeam())
        {
            SoloDoor.Ask(open, open);
            return;
        }
        open();
        if (ElementTeamDataMgr.Instance.GetTodayToewrLevelId() is not 0 and var tower) TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(tower, LevelDifficultType.DifficultNormal, 0);
    }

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
        if (!Ui.IsOpen(Func)) return;
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        saved.LastClickMazeActivityItemTime = TimeUtil.GetServerSeconds();
        saved.Save();
        GameEvent.Get<ISummonDisUI>().FreshDisOpenRed();
        Door.Window(Ui.IsOpen(ActivityType.ACTIVITY_TYPE_SUMMON_DIS) ? "SummonDispatchMainUI" : "SummonDispatchNotOpenUI").Open();
    }
}
