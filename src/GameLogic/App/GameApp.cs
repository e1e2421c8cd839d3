namespace GameLogic;

/// <summary>Owns the logic systems and calls them in the order in which they were added.</summary>
public sealed class GameApp : Singleton<GameApp>
{
    readonly List<ILogicSys> m_listLogicMgr = [];

    public IReadOnlyList<ILogicSys> Systems => m_listLogicMgr;

    public void Init()
    {
        DResources.InitCacheConfig();
        DResources.SetGoPoolEnable(true);
        DResources.SetPoolFullLog(false);
        if (DPlatform.IsEditorPlatform())
            DLogger.UpdateLogLevel();
        RegistAllSystem();
    }

    public bool AddLogicSys(ILogicSys logicSys)
    {
        string name = logicSys.GetType().Name;
        if (m_listLogicMgr.Contains(logicSys))
            DLogger.Fatal("Repeat add logic system: {0}", name);
        if (!Guard.Call(logicSys, static s => s.OnInit()))
        {
            DLogger.EditorFatal("{0} Init failed", name);
            return false;
        }
        m_listLogicMgr.Add(logicSys);
        return true;
    }

    public void Start() => Pass(static s => s.OnStart());

    public void Update() => Pass(static s => s.OnUpdate());

    public void LateUpdate() => Pass(static s => s.OnLateUpdate());

    public void FixedUpdate() => Pass(static s => s.OnFixedUpdate());

    public void RoleLogout() => Pass(static s => s.OnRoleLogout());

    public void Destroy() => Pass(static s => s.OnDestroy());

    void Pass(Action<ILogicSys> call)
    {
        int count = m_listLogicMgr.Count;
        for (int i = 0; i < count; i++)
            Guard.Call(m_listLogicMgr[i], call);
    }

    void RegistAllSystem()
    {
        ILogicSys[] systems =
        [
            CameraFirstLateUpdate.Instance,
            BehaviourSingleSystem.Instance,
            DebugSys.Instance,
            PhysicsSys.Instance,
            UISys.Instance,
            DataCenterSys.Instance,
            AudioSys.Instance,
            EffectSys.Instance,
            ActorManager.Instance,
            InPutSys.Instance,
            BattleSys.Instance,
            MiniBattleSys.Instance,
            BattleCoreSys.Instance,
            ChatSys.Instance,
            FriendMgr.Instance,
            WelfareDataMgr.Instance,
            UnlockUIController.Instance,
            HeadDataMgr.Instance,
            LevelEmojiDataMgr.Instance,
            HorseSys.Instance,
            SoulSys.Instance,
            WorldBossDataMgr.Instance,
            SuperVipDataMgr.Instance,
            FireworksDataMgr.Instance,
            LuckWheelDataMgr.Instance,
            XianJunBaoKuDataMgr.Instance,
            DanYaoDataMgr.Instance,
            PvpSys.Instance,
            PvpDataMgr.Instance,
            PlayerRankDataMgr.Instance,
            ZhaoCaiActDataMgr.Instance,
            JingMaiSys.Instance,
            LingGenSysMgr.Instance,
            MiJingDataMgr.Instance,
            SevenDayHappyDataMgr.Instance,
            FiveElementCellarDataMgr.Instance,
            CustomBossDataMgr.Instance,
            MysticalTreasureDataMgr.Instance,
            PengPengTuTengDataMgr.Instance,
            BeginnerGuideDataMgr.Instance,
            XianYuanDataMgr.Instance,
            TimeLuckDataMgr.Instance,
            WenZhangDataMgr.Instance,
            BraveRoadDataMgr.Instance,
            AdPlatformDataMgr.Instance,
            IslandAdventureDataMgr.Instance,
            ChannelMiniGameEntryDataMgr.Instance,
            .. GameRuntime.IsSkillEditor ? [SkillEditorCameraMgr.Instance] : (ILogicSys[])[],
            OnlineTimeGiftDataMgr.Instance,
            BeastTideCollectItemVisMgr.Instance,
            MonsterTideDataMgr.Instance,
            SacredEquipDataMgr.Instance,
            SpringActivityDataMgr.Instance,
            SuperMonthCardDataMgr.Instance,
            TJHFActivityDataMgr.Instance,
            SacredBeastDataMgr.Instance,
            MHZBDataMgr.Instance,
            RedNodeDataMgr.Instance,
            SystemPrivilegeDataMgr.Instance,
            TerritoryDataMgr.Instance,
            LeagueDataMgr.Instance,
            WXShareMgr.Instance,
            RedDotDataMgr.Instance,
            ActivityTaskDataMgr.Instance,
            FrostTreasureDataMgr.Instance,
            WarTokenDataMgr.Instance,
            PowerBoostGuideDataMgr.Instance,
            SummonDispatchDataMgr.Instance,
            SmallPkgSys.Instance,
        ];
        foreach (var system in systems)
            AddLogicSys(system);
    }
}
