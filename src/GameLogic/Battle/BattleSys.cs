using System.Collections;

namespace GameLogic;

/// <summary>The battle from the server's word that it begins until the player is back at the hub.</summary>
public sealed partial class BattleSys : BaseLogicSys<BattleSys>
{
    const int BattleFrameRate = 60,
        HubFrameRate = 30;

    readonly List<BattleRunData> m_listRunData = [];

    /// <summary>Until the result: a partner may leave before.</summary>
    bool m_setOutTogether;
    readonly LevelMgr m_levelMgr = new();
    readonly RelayBattleMgr m_relayMgr = new();
    ChapterConfig? m_curChapterCfg;
    IReadOnlyList<LevelBaseConfig> m_curChapterLevels = [];
    GameCoroutine? m_loadCorout;
    int m_curStage,
        m_battleStatus;

    public LevelLogicVisual LogicVisual { get; } = new();
    public Node TransActorRoot { get; private set; } = null!;
    public Node TransSceneRoot { get; private set; } = null!;
    public CameraMgr CameraMgr { get; private set; } = null!;

    /// <summary>Sent to the next battle at its start; developers only.</summary>
    public List<string> BattleGMList { get; } = [];

    /// <summary>When the server has begun the present level.</summary>
    public int CurWorBossLevelTime { get; private set; }
    public bool IsElementalDamageTips { get; set; }
    public bool IsNormalDamageTips { get; set; }

    public LevelMgr GetLevelMgr() => m_levelMgr;

    public bool IsInBattle() => m_curChapterCfg != null;

    public ActorEntity? GetMainPlayerEntity() => ActorManager.Instance.CtrlActor?.BindEntity;

    public float GetBattleTime() => BattleCoreSys.Instance.GetBattleTime();

    public void OnSelectLevelEvent() => m_levelMgr.EventMgr.OnSelectLevelEvent();

    public override bool OnInit()
    {
        var root = new Node("BattleRoot") { Keep = true };
        TransActorRoot = new("ActorRoot", root);
        TransSceneRoot = new("ObstacleRoot", root) { LocalScale = new(1, 1, DMoveUtil.ActorPosScale) };
        CameraMgr = new(DResources.AllocGameObject("Render/CameraRoot", root) ?? new Node("CameraRoot", root));
        ReadSettings();
        Dev.Await(() => m_relayMgr.IsInRelayBattle);
        return true;
    }

    public void ReadSettings()
    {
        var settings = ClientSaveData.Instance.GetSaveData<SystemSaveData>();
        (IsElementalDamageTips, IsNormalDamageTips) = (
            settings[SystemSetting.HideElementDamage] < 1,
            settings[SystemSetting.HideDamage] < 1
        );
    }

    public override void OnUpdate()
    {
        RefreshPause();
        m_levelMgr.OnUpdate();
    }

    public override void OnFixedUpdate() => m_relayMgr.OnFixedUpdate();

    public void OnAfterCoreUpdate() => m_relayMgr.Update();

    // ---- the start
    public void StartLevel(CSLevelNotifyEnterStage resData)
    {
        m_relayMgr.Reset();
        (IsClientOnly, m_battleStatus, CurWorBossLevelTime) = (false, resData.BattleStatus, (int)resData.StartTime);
        // the server has already counted the stage: it is entered again to walk to the gate
        int stage = m_battleStatus == (int)BattleStatus.BATTLE_STATUS_FIN_STAGE ? resData.Stage - 1 : resData.Stage;
        if (!ChangeChapter(resData.Chapter.ChapterID, (LevelDifficultType)resData.Chapter.Difficult, stage, resData.LevelID))
            return;
        m_worldBossStage = resData.HasWorldBossData != 0 ? CurWorldBossStage : 0;
        DEngineUtil.SetFrameRate(BattleFrameRate);
        m_listRunData.Clear();
        foreach (var player in resData.PlayerData.Take(resData.PlayerCnt))
            m_listRunData.Add(new(resData.Chapter.ChapterID, player));
        m_setOutTogether |= IsMulti();
        var battleParam = new BattleParam(BattleModes.Begin(resData, CurChapterType));
        if (resData.IsHaveRelayRoomInfo == 0)
            EnterLevel(battleParam);
        else
            m_relayMgr.StartRelayLevel(resData.RelayRoomInfo, relay => EnterLevel(battleParam with { relay = relay }));
    }

    bool ChangeChapter(int chapterId, LevelDifficultType difficult, int stage, int levelId = 0)
    {
        Replay = null;
        m_curChapterCfg = LevelCfgMgr.Instance.GetChapterCfg(chapterId, difficult);
        if (m_curChapterCfg == null)
        {
            DLogger.Warning("章节配置:{0}读取失败", chapterId);
            return false;
        }
        (m_curChapterLevels, m_curStage) = (LevelCfgMgr.Instance.GetLevelCfgs(chapterId, difficult) ?? [], stage);
        // a chapter of one stage may have several places for it
        if (levelId != 0 && m_curChapterCfg.StageCount == 1 && LevelCfgMgr.Instance.GetLevelCfgs((uint)levelId) is { } place)
            m_curChapterLevels = [place];
        return true;
    }

    /// <summary>Between two stages a fade is enough, into the first one the loading screen leads.</summary>
    void EnterLevel(BattleParam battleParam)
    {
        GameEvent.Get<IBattleUI>().CloseAllBattleUI(false);
        bool firstStage = !m_levelMgr.IsInBattleScene();
        void Load()
        {
            if (!IsInBattle())
                return;
            Progress(10);
            BattleCoreSys.Instance.DestroyBattle();
            m_levelMgr.LeaveLevel();
            StopLoading();
            CameraMgr.OnEnterBattle();
            m_loadCorout = CoroutineMgr.Instance.StartGlobalCoroutine(
                "CortStartLevel",
                Guard.Steps(CortStartLevel(battleParam, firstStage), "the start of a level", () => LoadingOver(false))
            );
        }
        IEnumerator LookAhead()
        {
            yield return null;
            if (LevelCfgMgr.Instance.GetMapCfg(battleParam.start.MapID) is not { } map)
                yield break;
            LevelMapCreater.Prepare(map, (GetCurLevelBaseCfg()?.MapResIdx ?? 0) - 1);
            yield return null;
            for (var steps = Preload(LevelMgr.ParamOf(battleParam.start, m_curStage)); steps.MoveNext(); )
                yield return null;
        }
        if (firstStage && IsMHZB)
            GameEvent.Get<IMHZBUI>().ShowMHZBBattleMatchUI(Load);
        else if (firstStage)
        {
            GameEvent.Get<ICommUI>().ShowLoadingUI(Load);
            // the loading screen is seen for a moment before its work begins: time enough to read most of what the fight needs
            StopLoading();
            m_loadCorout = CoroutineMgr.Instance.StartGlobalCoroutine(
                "PreloadLevel",
                Guard.Steps(LookAhead(), "the first look at a level", () => m_loadCorout = null)
            );
        }
        else
            GameEvent.Get<ICommUI>().ShowFadeUI(Load);
    }

    static void Progress(uint percent, TextDefine? tips = null)
    {
        GameEvent.Get<ICommUI>().UpdateLoadingUIProgress(percent, 100);
        if (tips is { } text)
            GameEvent.Get<ICommUI>().UpdateLoadingUITips(Ui.GetText(text));
    }

    void StopLoading()
    {
        if (m_loadCorout != null)
            CoroutineMgr.Instance.StopCoroutine(m_loadCorout);
        m_loadCorout = null;
    }

    IEnumerator CortStartLevel(BattleParam battleParam, bool firstStage)
    {
        m_levelMgr.Status = LevelStatus.StatusLoading;
        App.Hurry();
        yield return null;
        bool ready = m_levelMgr.PrepareStartLevel(battleParam.start, m_curStage);
        if (ready)
        {
            Progress(25, ID_TIPS_LOADING_LEVEL_DATA);
            App.Hurry();
            yield return null;
            Progress(40, ID_TIPS_LOADING_MONSTER_DATE);
            for (var steps = Preload(m_levelMgr.CurrStartParam!); steps.MoveNext(); )
                yield return null;
            DamageTips.Prepare();
            BattleResultUI.Prepare(CurChapterType);
            UISpriteHelper.Instance.Prepare(UICommonCfg.GetBosssHpImgSpriteName(0));
            Progress(80, ID_TIPS_LOADING_BATTLE_UI);
            if (firstStage)
                UISys.Mgr.CloseAllWindow(false);
            if (Replay == null)
                GameEvent.Get<IBattleUI>().ShowBattleMainUI();
            else
                Ui.Open<ReplayUI>();
            Progress(90, ID_TIPS_LOADING_PLAY_LOGIC);
            ready = m_levelMgr.BeforeStartLevelLogic(m_curStage);
            float delay = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.LevelLoadDelayTime);
            App.FrameIn(delay);
            yield return Later.Seconds(delay);
            ready = ready && m_levelMgr.StartLevel(m_curStage, battleParam);
        }
        LoadingOver(ready);
    }

    /// <summary>What has been read already costs nothing.</summary>
    IEnumerator Preload(StartLevelParam param)
    {
        foreach (string path in BattleCorePreCache.Collect(param))
        {
            DResources.PreloadResourceAsset(path);
            if (GameTime.realtimeSinceStartup - m_lastPause <= LongestStep)
                continue;
            yield return null;
            m_lastPause = GameTime.realtimeSinceStartup;
        }
    }

    void LoadingOver(bool ready)
    {
        Progress(100);
        GameEvent.Get<ICommUI>().OnLoadFinish();
        GameEvent.Get<ICommUI>().OnLevelLoaded();
        m_loadCorout = null;
        if (ready)
            return;
        // the map's content is missing
        Ui.Tip(ID_TIPS_LOADING_GO_MAIN);
        LeaveBattle(true, null);
    }

    /// <summary>Loading gives the screen a frame at least this often, in seconds.</summary>
    const float LongestStep = 0.05f;
    float m_lastPause;
}
