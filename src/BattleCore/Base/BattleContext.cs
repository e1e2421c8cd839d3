/*
 * Gives the objects of one battle their shared managers, clock, random numbers and start
 * parameters, while the host driver is static and serves all battles. Init creates the random
 * source and the physics world and fixes the time step. The other managers are assigned from
 * outside and are null until then. The Is properties read start.LevelType on each call, so they
 * follow a change of start.
 */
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
    public FTimerMgr timerMgr = null!;
    public SkillDamageHelper damageHelper = null!;
    public SkillShootUtil shootUtil = null!;
    public BulletMgr bulletMgr = null!;
    /// <summary>
    /// Can be null, so users such as ActorBootyCmpt test it before they send events through it.
    /// </summary>
    public BattleLevelLogic? logic;
    public BattleLevel battleLevel = null!;
    public BattleContextGlobalAttr globalAttr = null!;
    public bool isStepDebugBattle;
    public readonly EntityVisualFactory visualFactory = new();
    public bool IsBattleFinish;
    /// <summary>
    /// Counts for this battle alone and begins at 1, so the first id handed out is not 0.
    /// </summary>
    private uint m_nextSkillGID = 1;
    public int randomSeed;
    public FP monsterWeakHpRatio;
    public FP monsterAtkWeakRatio;
    public bool IsHellLevel;

    /// <summary>All that the battle began with; empty before.</summary>
    public StartLevelParam start = new();

    /// <summary>One host for all battles of the process, registered before the first of them.</summary>
    public static IBattleCoreDriver Driver
    {
        // Fails at once with a clear message instead of handing out null.
        get => m_driver ?? throw new InvalidOperationException("no battle driver registered");
        set => m_driver = value;
    }

    internal LevelKind Kind => LevelKinds.Of(start.LevelType);
    public bool IsSkillEditor => start.LevelType == LevelLogicType.SkillEditorType;
    public bool IsPvpBattle => start.LevelType == LevelLogicType.PVPLevelType;
    public bool IsMiJingBattle => start.LevelType == LevelLogicType.MiJingLevelType;
    public bool IsGuardBlitzBattle => start.LevelType == LevelLogicType.GuardBlitzLevelType;
    public bool IsPengPengTuTeng => start.LevelType == LevelLogicType.PengPengTuTengType;
    public bool IsIslandAdventure => start.LevelType == LevelLogicType.IslandAdventure;
    public bool IsForeverLevel => start.LevelType == LevelLogicType.ForeverLevel;
    public bool IsYiJieShouChao => start.LevelType == LevelLogicType.YiJieShouChao;

    /// <summary>The fixed step in seconds.</summary>
    public FP deltaTime { get; private set; }

    /// <summary>Logic frames a second: 30, or 15 in slow rooms.</summary>
    public int fps { get; private set; }

    /// <summary>
    /// Call it before anything uses random, world or deltaTime. The value of fps must not be 0,
    /// since the step is one second divided by it: 30 gives about 0.033, 15 about 0.067.
    /// </summary>
    public void Init(int fps, int randSeed, long monsterWeakenHpRatio)
    {
        randomSeed = randSeed;
        // The same seed gives the same sequence, so a battle can be repeated only if its draws
        // come in the same order.
        random = TSRandom.New(randSeed);
        // The long holds raw fixed-point bits and is not converted as a whole number: 1 means the
        // smallest step, not 1.0.
        monsterWeakHpRatio = FP.FromRaw(monsterWeakenHpRatio);
        monsterAtkWeakRatio = FP.Zero;
        world = new PhyWorld(BattleLayer.WalkerLayer);
        deltaTime = FP.One / fps;
        this.fps = fps;
        // The conversion to float is for the log line only; the battle keeps the fixed-point
        // value.
        BLogger.Info("create battle context, fps:{0}, weakHpRatio:{1}", fps, (float)monsterWeakHpRatio);
    }

    public uint AllocNextSkillGID() => m_nextSkillGID++;
}
