namespace GameLogic;

public enum LevelStatus
{
    StatusInit = 0,
    StatusLoading = 1,
    StatusLoadingErr = 2,
    StatusLoaded = 3,
    StatusWaitFinStage = 4,
    StatusFinStage = 5,
    StatusWaitGoNext = 6,
    StatusWaitExitHome = 7,
}

/// <summary>One stage, from its map to the gate to the next: what waits for the server is asked again until it answers.</summary>
public sealed partial class LevelMgr
{
    const int CameraWidth = 11;
    const float ExpShowDelay = 0.5f,
        ShortestRetry = 1;

    readonly LevelMapCreater m_mapCreater = new();
    float m_askedAt;
    CSPkg? m_waitReqPkg;
    GameTimer? m_delayOpenGateTimer,
        m_checkReliveTimer;
    bool m_isGateOpen;
    IslandAdventureBgCarouselMgr? m_tide;

    public LevelMgr() => EventMgr = new(this);

    public LevelEventMgr EventMgr { get; }
    public BeastTideLearnSkillCtrl BeastTideLearnSkillCtrl { get; } = new();
    public MiJingLearnSkillCtrl MiJingLearnSkillCtrl { get; } = new();
    public MapConfig? CurrMapCfg { get; private set; }
    public StartLevelParam? CurrStartParam { get; private set; }
    public FP CurBossWeakenHpRatio { get; private set; }
    public float GroundHalfLength => m_mapCreater.GroundHalfLength;
    public float? DefendedLine => m_mapCreater.DefendedLine;

    /// <summary>What ended the fight was not the hero's health.</summary>
    public bool IsLineCrossed { get; private set; }
    public Node? NpcColliderGo => m_mapCreater.NpcColliderGo;

    /// <summary>Which of the map's three looks is shown.</summary>
    public int MapResIdx { get; private set; }

    public uint GetSceneColor() => CurrMapCfg?.SceneColor.ElementAtOrDefault(MapResIdx) ?? 0;

    public string GetWaterRes(int x, int y) => m_mapCreater.GetWaterRes(x, y);

    static BattleSys Battle => BattleSys.Instance;

    public LevelStatus Status { get; set; }

    public bool IsLoadedStatus => Status is >= LevelStatus.StatusLoaded and <= LevelStatus.StatusWaitGoNext;

    public bool IsInBattleScene() => m_mapCreater.GoMapBase != null;

    public bool IsBossLevel() => Battle.GetCurLevelBaseCfg()?.Type == (byte)LevelType.Boss;

    public bool IsNextBossLevel() => Battle.GetNextLevelBaseCfg()?.Type == (byte)LevelType.Boss;

    public bool IsLastLevel() => Battle.GetNextLevelBaseCfg() == null;

    public bool IsBattleFinished() => Status == LevelStatus.StatusFinStage || BattleCoreSys.Instance.IsCurrBattleFinish;

    public uint GetCurMapId() => CurrMapCfg?.MapID ?? 0;

    // ---- the start
    public bool PrepareStartLevel(CSBattleLevelStartParam start, int progress)
    {
        CurrMapCfg = LevelCfgMgr.Instance.GetMapCfg(start.MapID);
        if (CurrMapCfg == null)
        {
            DLogger.Warning("找不到关卡地图配置表:{0}", start.MapID);
            Status = LevelStatus.StatusLoadingErr;
            return false;
        }
        DEventLogReport.UpdateMapId(CurrMapCfg.MapID.ToString());
        LevelHelper.MapHeight = (int)CurrMapCfg.Height;
        CurrStartParam = ParamOf(start, progress);
        return true;
    }

    /// <summary>What the battle is told of the stage and of all who fight in it.</summary>
    public static StartLevelParam ParamOf(CSBattleLevelStartParam start, int progress)
    {
        (start.Progress, start.LevelID) = (progress, Battle.GetCurLevelBaseCfg()?.LevelID ?? 0);
        return BattleHelper.CreateBattleParam(start, Battle.GetPlayerParams());
    }

    public bool BeforeStartLevelLogic(int progress)
    {
        BattleCoreMgr.ClearLevelCache();
        bool nextBoss = IsNextBossLevel(),
            guide = Battle.IsCurGuideChapter;
        MapResIdx = (Battle.GetCurLevelBaseCfg()?.MapResIdx ?? 0) - 1;
        if (MapResIdx is < 0 or > 2)
            MapResIdx = DEngineUtil.RandomRangeInt(0, 3);
        if (
            !m_mapCreater.BuildMapGridInfo(CurrMapCfg!)
            || !m_mapCreater.CreateMapObj(
                CurrMapCfg!,
                MapResIdx,
                Battle.TransSceneRoot,
                nextBoss && !guide,
                !nextBoss && !guide,
                IsLastLevel() && !guide,
                (progress + 1).ToString()
            )
        )
        {
            Status = LevelStatus.StatusLoadingErr;
            return false;
        }
        foreach (var (side, go) in m_mapCreater.GateOpenColliders)
            go.Need<BoxColliderTriggerBehaviour>().AddTriggerEnter(who => OnEnterGateTrigger(who, side));
        m_isGateOpen = false;
        m_mapCreater.SetGateState(false, false);
        if (Battle.IsGuardBlitz)
            m_mapCreater.DrawLine();
        m_tide = Battle.IsIslandAdventure ? new(m_mapCreater.GoMapBase!) : null;
        if (GetSceneColor() is not 0 and var tint)
            DEngineUtil.SetSpriteRendererColor(m_mapCreater.GoMapBase!, tint);
        return true;
    }

    public bool StartLevel(int progress, BattleParam battleParam)
    {
        DLogger.Warning(
            "[BattleProcessLog]StartLevel. levelId:{0}. mapId:{1}. IsRelay:{2} PlayerCount:{3}",
            CurrStartParam!.m_levelID,
            GetCurMapId(),
            battleParam.relay != null,
            Battle.GetPlayerCnt()
        );
        if (!BattleCoreSys.Instance.InitBattle(CurrStartParam, battleParam))
        {
            Status = LevelStatus.StatusLoadingErr;
            return false;
        }
        foreach (string gm in Battle.BattleGMList)
            BattleCoreSys.Instance.SendBattleGm(gm);
        Battle.CameraMgr.SetWidthLimit(((int)CurrMapCfg!.Width - CameraWidth) * 0.5f);
        CurBossWeakenHpRatio = FP.FromRaw(battleParam.start.MonsterHpWeakenRatio);
        GameEvent.Get<IBattleLogic>().ShowBossHpBar(IsBossLevel(), IsBossLevel());
        GameEvent.Get<IBattleLogic>().OnStartLevel(progress);
        if (Battle.IsMiJing)
            MiJingLearnSkillCtrl.OnStartLevel();
        LevelBootyObjMgr.Instance.StartLevel();
        if (Battle.IsYiJieShouChao)
        {
            BeastTideLearnSkillCtrl.OnStartLevel();
            SetGateMeshTextActive(false);
        }
        if (Battle.IsGuardBlitz)
            ShowBirthplaces();
        OpenGate(false);
        Status = LevelStatus.StatusLoaded;
        return true;
    }

    public void DrawLine(float z) => m_mapCreater.DrawLine(z);

    public void OnLineCrossed()
    {
        IsLineCrossed = true;
        Battle.StopBattle(true);
    }

    // ---- the end
    public void OnLevelEnd()
    {
        GameEvent.Get<IBattleLogic>().OnLevelClear();
        if (Battle.GetMainPlayerEntity() == null)
            return;
        if (Battle.IsClientOnly || Battle.IsPvp)
        {
            if (Battle.IsCurGuideChapter)
                OpenGate(true);
            else
                Battle.StopBattle(false);
            return;
        }
        // surrender, defeat and time-out are reported elsewhere
        if (
            Status > LevelStatus.StatusWaitFinStage
            || Status == LevelStatus.StatusWaitFinStage && m_waitReqPkg?.Body.Message is not CSLevelFinStageReq
        )
            return;
        if (LevelNetMsgMgr.Instance.FinStageReq() is { } pkg)
            SetWaitFinStageReq(pkg);
        else
            SetWaitFinStageReq(LevelNetMsgMgr.Instance.FinChapterReq());
    }

    /// <summary>Sent again until there is an answer.</summary>
    public void SetWaitFinStageReq(CSPkg? pkg) => Wait(LevelStatus.StatusWaitFinStage, pkg);

    void Wait(LevelStatus status, CSPkg? pkg) => (Status, m_waitReqPkg, m_askedAt) = (status, pkg, GameTime.unscaledTime);

    public void OnUpdate()
    {
        m_tide?.OnUpdate();
        if (
            m_waitReqPkg == null
            || Status is not (LevelStatus.StatusWaitFinStage or LevelStatus.StatusWaitGoNext)
            || !GameClient.Instance.IsEntered
        )
            return;
        float interval = Math.Max(ShortestRetry, ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.BattleRetryNetPkgTimeout));
        if (GameTime.unscaledTime <= m_askedAt + interval)
            return;
        BLogger.Warning("battle status {0} timeout {1}", Status, interval);
        GameClient.Instance.SendCSMsg(m_waitReqPkg);
        m_askedAt = GameTime.unscaledTime;
    }

    public void OnFinStage(CSLevelFinStageRes result)
    {
        if (result.MapID != GetCurMapId() || Status > LevelStatus.StatusWaitFinStage)
            return;
        (Status, m_waitReqPkg) = (LevelStatus.StatusFinStage, null);
        if (result.PlayerList.Take(result.PlayerCount).FirstOrDefault(player => ActorHelper.IsSelfRoleId(player.RoleID)) is { } own)
        {
            EventMgr.ProcessFinStageInfo(own);
            if (Battle.GetRunData(own.RoleID) is { } run)
                GameTimerMgr.Instance.CreateOnceTimer("level result exp", ExpShowDelay, () =>
                    run.OnLevelResult(own.ActorLevel, (uint)own.ActorExp)
                );
        }
        if (Battle.IsHellLevel)
            HellLevelGateType.Set(result.StageTypeList.Take(result.StageTypeCnt).ToArray());
        LevelBootyObjMgr.Instance.OnFinStage();
        if (!Battle.Has(ModeTraits.Gates))
        {
            if (Battle.IsTanShe && !Battle.HaveFinishAllLevel())
            {
                OpenNextStage(default);
                return;
            }
            // the page leads on, and after the last stage or with the time the run is over
            if (Battle.HaveFinishAllLevel() || Battle.GetBattleTime() >= Battle.GetCurLevelBaseCfg()?.TimeLimit)
                Battle.StopBattle(true);
            return;
        }
        float delay = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.OpenGateDelayTime);
        if (EventMgr.HaveLearnSkillEvent())
            delay += ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.ShowLvUpSelectSkillDelay);
        GameTimerMgr.Instance.DestroyTimer(m_delayOpenGateTimer);
        m_delayOpenGateTimer = GameTimerMgr.Instance.CreateOnceTimer("openGateDelay.", delay, () =>
        {
            // a night has no way out but its end
            if (Battle.IsYiJieShouChao)
                SetWaitFinStageReq(LevelNetMsgMgr.Instance.FinChapterReq());
            else
                OpenGate(true);
        });
    }

    void OnEnterGateTrigger(Node who, string side)
    {
        if (ActorHelper.GetGameActor(who) is not { } actor || actor.BindEntity == null)
            return;
        actor.BindEntity.HaveTriggleGate = true;
        if (!actor.IsCtrlActor || Status is LevelStatus.StatusWaitGoNext or LevelStatus.StatusWaitExitHome)
            return;
        if (!Battle.HaveFinishAllLevel())
        {
            if (Battle.IsClientOnly)
                Battle.StartLevelForClient(0, true);
            else
                OpenNextStage(HellLevelGateType.Behind(side));
            return;
        }
        if (Battle.IsCurGuideChapter)
            LevelEventGuideUI.Open();
        else
            Battle.StopBattle(false);
        StopDoorAudio();
    }

    /// <summary>The story goes on without a stop at the hub, unless its grounds are still on the way.</summary>
    public void LeaveGuide()
    {
        if (SmallPkgSys.Instance.CheckCanEnterChapter(1))
        {
            GuideSys.Instance.PassGuide();
            LevelNetMsgMgr.Instance.StartChapterReq(1, LevelDifficultType.DifficultNormal);
        }
        else
            Battle.StopBattle(false);
    }

    /// <summary>Some ways go on without a gate.</summary>
    public void OpenNextStage(HellLevelType type) => Wait(LevelStatus.StatusWaitGoNext, LevelNetMsgMgr.Instance.OpenNextStage((int)type));

    // ---- reviving
    public void ShowReliveUI()
    {
        if (IsBattleFinished())
            return;
        GameTimerMgr.Instance.DestroyTimer(m_checkReliveTimer);
        m_checkReliveTimer = GameTimerMgr.Instance.CreateOnceTimer(
            "Check player relive",
            ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.ReliveUIDelayShow),
            () =>
            {
                // the hero may be revived by now, and a reconnect replays all his deaths
                if (IsBattleFinished() || Battle.GetMainPlayerEntity() is not { IsDied: true })
                    return;
                if (BattleCoreSys.Instance.IsCatchingUp)
                    ShowReliveUI();
                else if (Battle.CanRelive())
                    GameEvent.Get<IBattleUI>().ShowReliveUI(Battle.IsPvp);
                else
                    Battle.StopBattle(true);
            }
        );
    }

    public void LeaveLevel()
    {
        ClearGate();
        GameTimerMgr.Instance.DestroyTimer(m_delayOpenGateTimer);
        GameTimerMgr.Instance.DestroyTimer(m_checkReliveTimer);
        EventMgr.OnLeaveLevel();
        BeastTideLearnSkillCtrl.OnLeaveLevel();
        MiJingLearnSkillCtrl.OnLeaveLevel();
        m_tide?.Destroy();
        m_tide = null;
        m_mapCreater.SafeDestroy();
        LevelBootyObjMgr.Instance.LeaveLevel();
        EffectSys.Instance.ClearDurEffect();
        DResources.ClearAllDelayDestroy();
        (Status, m_waitReqPkg, IsLineCrossed) = (LevelStatus.StatusInit, null, false);
    }
}
