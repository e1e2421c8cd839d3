namespace BattleCore;

/// <summary>One battle: its systems in the order in which they run, the rules of its level, its record and its result.</summary>
public sealed partial class Battle
{
    private readonly BattleContext m_context;
    private readonly List<BattleSystem> m_listSystem = [];
    private readonly InputCmdDataSet m_inputSet = new();
    private readonly BattleRuntimeCheckSnap m_snap = new();
    private BattleLevel? m_battleLevel;
    private BattleStep? m_step;
    private BattleLevelLogic? m_logic;
    private bool m_hasProcessBattleFin;
    private bool m_needRecordInputSet;

    public uint m_currFrameId;

    public Battle(BattleContext context) => m_context = context;

    public BattleContext Context => m_context;
    public BattleGmMgr GmMgr { get; private set; } = null!;
    public InputCmdDataSet InputSet => m_inputSet;
    public BattleStep? BattleStep => m_step;
    public BattleLevel? BattleLevel => m_battleLevel;

    public bool IsStartBattle() => m_logic != null;

    /// <summary>The battle clock for displays and reports.</summary>
    public float TimeFloat() => (float)m_context.time;

    public bool Create()
    {
        m_context.globalAttr = AddSystem(new BattleContextGlobalAttr());
        m_context.timerMgr = AddSystem(new FTimerMgr());
        m_battleLevel = AddSystem(new BattleLevel());
        m_context.battleLevel = m_battleLevel;
        m_context.actorMgr = AddSystem(new ActorEntityMgr());
        m_context.agentMgr = AddSystem(new MoveAgentMgr());
        m_context.damageHelper = new SkillDamageHelper(m_context);
        m_context.shootUtil = new SkillShootUtil(m_context);
        m_context.bulletMgr = AddSystem(new BulletMgr());
        GmMgr = AddSystem(new BattleGmMgr());
        return CallSystemInit();
    }

    public void Destroy()
    {
        m_battleLevel?.Destroy();
        m_logic?.Destroy();
        foreach (BattleSystem system in m_listSystem)
            system.Destroy();
        m_listSystem.Clear();
        m_context.world.Destroy();
    }

    public bool StartLevel(StartLevelParam startParam, BattleInput input, BattleStep step)
    {
        m_context.pools.MakeCurrent();
        input.Init(m_context);
        step.Init(this);
        m_context.input = input;
        m_step = step;
        return DoStartLevel(startParam);
    }

    public void FixedUpdate(uint frameId)
    {
        m_currFrameId = frameId;
        for (int i = 0; i < m_listSystem.Count; i++)
            m_listSystem[i].CallFixedUpdate();
        m_logic!.Update();

        if (m_hasProcessBattleFin)
            return;
        if (m_needRecordInputSet)
            m_context.input.CollectFrameInputSet(m_inputSet, frameId);
        if (m_context.IsBattleFinish)
            ProcessBattleFin(frameId);
    }

    public void ProcessBattleFin(uint frameId)
    {
        m_hasProcessBattleFin = true;
        RefreshSnap();
        m_logic!.OnAfterBattleWin();
    }

    /// <summary>The result so far, or, once the battle is decided, the result at that moment.</summary>
    public BattleRuntimeCheckSnap GetCurrSnap()
    {
        if (!m_hasProcessBattleFin)
            RefreshSnap();
        return m_snap;
    }

    /// <summary>What the player has learnt in a battle against hordes; null in others.</summary>
    public List<RandomSkillReportData>? GetBeastTideSkillList(ulong roleId) =>
        m_context.IsYiJieShouChao ? m_logic?.GetBeastTideRandomSkillCtrl()?.GetSkillReport(roleId) : null;

    public bool Raycast(
        TSVector2 origin,
        FP h,
        TSVector2 direction,
        FP maxDistance,
        int layerMask,
        out TSVector hitPoint,
        out TSVector hitNormal
    )
    {
        if (m_context.world.Raycast(origin, h, direction, maxDistance, layerMask, out PhyHitInfo hit, 0))
        {
            hitPoint = hit.point;
            hitNormal = hit.normal;
            return true;
        }
        hitPoint = TSVector.zero;
        hitNormal = TSVector.forward;
        return false;
    }

    public void OnDrawGizmos() { }

    private T AddSystem<T>(T system)
        where T : BattleSystem
    {
        m_listSystem.Add(system);
        return system;
    }

    private bool CallSystemInit()
    {
        foreach (BattleSystem system in m_listSystem)
        {
            if (system.Init(this))
                continue;
            Destroy();
            return false;
        }
        return true;
    }

    private bool DoStartLevel(StartLevelParam startParam)
    {
        m_needRecordInputSet = startParam.m_needRecordInputSet;
        m_context.start = startParam;
        m_context.IsHellLevel = LevelCfgMgr.Instance.GetLevelBaseCfg(startParam.m_levelID) is { Difficult: 3 };

        if (!m_battleLevel!.Create((int)startParam.m_mapID))
            BLogger.Warning("读取场景阻挡数量失败:{0}", startParam.m_mapID);

        BattleLevelLogic? logic = (startParam.CreateLogic ?? m_context.Kind.Create)(m_context);
        if (logic == null || !logic.Init(this) || !logic.Start((int)startParam.m_mapID, startParam))
            return false;
        m_context.logic = logic;
        m_logic = logic;
        return true;
    }
}
