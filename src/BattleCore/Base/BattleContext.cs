namespace BattleCore;

/// <summary>What all objects of one battle share.</summary>
public sealed class BattleContext
{
    private static IBattleCoreDriver? m_driver;

    public readonly FMemPoolMgr pools = new();
    public FP time;
    public Battle battle = null!;
    public PhyWorld world = null!;
    public TSRandom random = null!;
    public ActorEntityMgr actorMgr = null!;
    public MoveAgentMgr agentMgr = null!;
    public BattleInput input = null!;
    public bool IsSkillEditor;
    public FTimerMgr timerMgr = null!;
    public SkillDamageHelper damageHelper = null!;
    public SkillShootUtil shootUtil = null!;
    public BulletMgr bulletMgr = null!;
    public BattleLevelLogic? logic;
    public BattleLevel battleLevel = null!;
    public BattleContextGlobalAttr globalAttr = null!;
    public bool isStepDebugBattle;
    public readonly EntityVisualFactory visualFactory = new();
    public bool IsBattleFinish;
    public bool IsPvpBattle;
    public bool IsMiJingBattle;
    public bool IsGuardBlitzBattle;
    public bool IsPengPengTuTeng;
    public bool IsIslandAdventure;
    public bool IsForeverLevel;
    public bool IsYiJieShouChao;
    private uint m_nextSkillGID = 1;
    public int randomSeed;
    public FP monsterWeakHpRatio;
    public FP monsterAtkWeakRatio;
    public XianYuanStartParam? m_xianYuanStartParam;
    public WorldBossParam? m_worldBossParam;
    public CustomBossParam? m_customBossParam;
    public WuXingBossParam? m_wuxingBossParam;
    public GuardBlitzStartParam? m_guardBlitzStartParam;
    public MHZBStartParam? m_mhzbStartParam;
    public LeagueBossStartParam? m_leagueBossStartParam;
    public bool IsHellLevel;
    public HellMonsterExtAddParam? m_hellMonsterExtAddParam;

    /// <summary>One host for all battles of the process, registered before the first of them.</summary>
    public static IBattleCoreDriver Driver
    {
        get => m_driver ?? throw new InvalidOperationException("no battle driver registered");
        set => m_driver = value;
    }

    /// <summary>The fixed step in seconds.</summary>
    public FP deltaTime { get; private set; }

    /// <summary>Logic frames a second: 30, or 15 in slow rooms.</summary>
    public int fps { get; private set; }

    public void Init(int fps, int randSeed, long monsterWeakenHpRatio)
    {
        randomSeed = randSeed;
        random = TSRandom.New(randSeed);
        monsterWeakHpRatio = FP.FromRaw(monsterWeakenHpRatio);
        monsterAtkWeakRatio = FP.Zero;
        world = new PhyWorld(BattleLayer.WalkerLayer);
        deltaTime = FP.One / fps;
        IsSkillEditor = false;
        this.fps = fps;
        BLogger.Info("create battle context, fps:{0}, weakHpRatio:{1}", fps, (float)monsterWeakHpRatio);
    }

    public uint AllocNextSkillGID() => m_nextSkillGID++;
}
