/*
 * Builds a small battle for the actor tests: table rows are packed into the binary form the game
 * reads, a context and a battle are created, and an empty level is attached. The constructor must
 * finish first, since the add methods create actors through the context's actor manager, which
 * looks up the rows by id. After that Step drives the simulation and Hit deals damage without any
 * skill being cast. The frame counter, context and battle are shared by these methods, so a test
 * works with one arena from start to end.
 */
using BattleCore.Tests.Base;
using ProtoBase;
using ZylFixLib;

namespace BattleCore.Tests.Actors;

/// <summary>An empty level with its own tables, run frame by frame.</summary>
internal sealed class ActorArena
{
    public const uint MonsterId = 101;
    public const uint WeaponId = 1;

    /// <summary>
    /// Number of the last frame that was run. Step derives both the context's time and the battle's
    /// frame id from it, which keeps the two in agreement.
    /// </summary>
    private uint m_frame;

    public readonly TestHost Host = TestHost.Register();
    public readonly BattleContext Context;
    public readonly Battle Battle;
    public readonly TestLevel Level;

    /// <summary>
    /// Rows are grouped by their runtime type, and each group becomes one table under the type's
    /// simple name. The caller's rows are appended to the defaults and do not replace them, so a
    /// test that needs a different monster gives it an id of its own, such as 102.
    /// </summary>
    public ActorArena(int seed = 1, params ProtoBaseStruct[] rows)
    {
        TestTables.ForgetAll();
        foreach (IGrouping<Type, ProtoBaseStruct> table in DefaultRows().Concat(rows).GroupBy(row => row.GetType()))
            Host.Tables[table.Key.Name] = WriteTable(table.ToList());
        Context = BattleCoreMgr.CreateContext(30, seed, 0);
        Battle = BattleCoreMgr.CreateBattle(Context)!;
        // Input and level are attached after the context exists because both are built on it, and
        // before the constructor returns, so actors added later find them in place.
        Context.input = new BattleRuntimeInput();
        Context.input.Init(Context);
        Level = new TestLevel(Context);
        Context.logic = Level;
    }

    public ActorEntityMgr Actors => Context.actorMgr;

    /// <summary>
    /// Returns null when the actor cannot be created, for example for an id without a row. If param
    /// is given, the id argument is ignored and the id inside param counts.
    /// </summary>
    public MonsterEntity? TryAddMonster(uint id = MonsterId, int x = 0, int z = 0, MonsterCreateParam? param = null)
    {
        ActorEntityCreateData data =
            param == null
                ? ActorEntityCreateData.CreateMonsterCreateData(id, ActorEntitySide.SideDef)
                : ActorEntityCreateData.CreateMonsterCreateData(param, ActorEntitySide.SideDef);
        data.SetBornPos(new TSVector(x, 0, z), TSVector.back);
        return (MonsterEntity?)Actors.CreateActorEntity(data, false);
    }

    /// <summary>
    /// For ids known to exist: the null check is only silenced here, so a wrong id shows up as a
    /// null reference in the test that uses it.
    /// </summary>
    public MonsterEntity AddMonster(uint id = MonsterId, int x = 0, int z = 0) => TryAddMonster(id, x, z)!;

    public PlayerEntity AddPlayer(
        int x = 0,
        int z = 0,
        Action<PlayerCreateParam>? change = null,
        ActorEntitySide side = ActorEntitySide.SideAtk
    )
    {
        var param = new PlayerCreateParam
        {
            roleId = 7,
            weaponID = WeaponId,
            HP = 1000,
            MP = 50,
        };
        param.m_baseAttrData.MaxHP = 1000;
        param.m_baseAttrData.MaxHpCount = 1;
        param.m_baseAttrData.Damage = 100;
        param.m_baseAttrData.MaxMP = 100;
        param.m_baseAttrData.MoveSpeed = 3;
        param.m_baseAttrData.AttackSpeed = 1;
        param.m_baseAttrData.ShieldUpLimit = 1;
        // Runs after the defaults are filled in and before the creation data is made, so a test
        // can override any of the values above.
        change?.Invoke(param);
        var data = ActorEntityCreateData.CreatePlayerCreateData(param, side);
        data.SetBornPos(new TSVector(x, 0, z), TSVector.forward);
        return (PlayerEntity)Actors.CreateActorEntity(data, true)!;
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            m_frame++;
            // Multiplied from the frame number instead of added up, so rounding does not
            // accumulate. A time that a test has set by hand is overwritten by the next step.
            Context.time = Context.deltaTime * (int)m_frame;
            Battle.m_currFrameId = m_frame;
            // Attributes and timers come before the actors and bullets come last, so within a
            // frame actors act after the timers have run and bullets move after the actors have
            // acted.
            Context.globalAttr.CallFixedUpdate();
            Context.timerMgr.CallFixedUpdate();
            Actors.CallFixedUpdate();
            Context.bulletMgr.CallFixedUpdate();
        }
    }

    /// <summary>
    /// Sends the impact event straight to the target. Without a caster the damage has no attacker
    /// to be credited with a kill.
    /// </summary>
    public static void Hit(ActorEntity target, long damage, ActorEntity? caster = null, int damageType = 0)
    {
        var record = new DamageInfo { damage = damage, skillAttrDamageType = damageType };
        var impact = new SkillImpactData { m_ImpactType = SkillImpactType.HIT_NO_IMPACT };
        ActorEntityEventHelper.SendSkillImpacted(target, caster, record, impact, null);
    }

    public static FuncParamConfig Param(FuncIdDef id, FP value) => new() { FuncID = (int)id, FuncVal = value };

    /// <summary>
    /// Children and parameters fill the row's fixed arrays from the front and the remaining slots
    /// keep their defaults. More entries than the array holds make CopyTo throw.
    /// </summary>
    public static AITaskConfig Task(uint id, AITaskType type, uint[] children, params FP[] param)
    {
        var row = new AITaskConfig { ID = id, Type = (uint)type };
        children.CopyTo(row.SubAIList, 0);
        param.CopyTo(row.Param, 0);
        return row;
    }

    /// <summary>
    /// The rows refer to each other: the monster and the weapon both point to model 1, and the
    /// weapon's type 1 has its own row. Changing an id means changing it at both ends.
    /// </summary>
    private static IEnumerable<ProtoBaseStruct> DefaultRows()
    {
        yield return Param(FuncIdDef.MaleDefaultBodyID, 1);
        yield return Param(FuncIdDef.ShieldFuncBuffId, 201);
        yield return Param(FuncIdDef.NoDeathFuncBuffId, 200);
        yield return Param(FuncIdDef.PlayerPushMonsterSpeedScale, FP.Half);
        yield return Param(FuncIdDef.RecordMaxDamage, 100);
        yield return new ModelConfig
        {
            ModelID = 1,
            BaseMoveSpeed = 3,
            CapsuleRadius = FP.Half,
            CapsuleHeight = 2,
            WalkRadius = FP.EN1 * 3,
            MoveRotSpeed = 360,
            ShootRotSpeed = 360,
        };
        yield return new EquipConfig
        {
            ItemID = WeaponId,
            EquipModelID = 1,
            WeaponType = 1,
        };
        yield return new WeaponConfig { WeaponType = 1 };
        yield return new MonsterCfg
        {
            MonsterID = MonsterId,
            ModelID = 1,
            Hp = 1000,
            HpCount = 1,
            Atk = 10,
            MoveSpeed = 2,
        };
        foreach (BuffStateForbidRule rule in ForbidRules())
            yield return rule;
        // The ids 201 and 200 must equal the values of the two function buff parameters above,
        // which is how the game finds these buffs.
        foreach (ProtoBaseStruct row in BuffRows.Of(201, level => level.FuncData.FuncId = (int)BuffFuncType.FuncShieldDamage))
            yield return row;
        foreach (ProtoBaseStruct row in BuffRows.Of(200, level => level.FuncData.FuncId = (int)BuffFuncType.FuncKeepNoDeath))
            yield return row;
    }

    private static IEnumerable<BuffStateForbidRule> ForbidRules()
    {
        yield return new BuffStateForbidRule
        {
            StateID = 1,
            MoveForbid = 1,
            SkillForbid = 1,
        };
        yield return new BuffStateForbidRule { StateID = 5, MoveForbid = 1 };
        yield return new BuffStateForbidRule { StateID = 10, ForceCollider = 1 };
        yield return new BuffStateForbidRule { StateID = 8, NoCollider = 1 };
        yield return new BuffStateForbidRule { StateID = 19, SuperArmor = 1 };
        yield return new BuffStateForbidRule { StateID = 21, PressStun = 1 };
    }

    /// <summary>
    /// Writes five header fields, with the row count as the fourth, and then the rows back to back.
    /// The result is cut to the used size, so the rest of the buffer is not taken for data.
    /// </summary>
    private static byte[] WriteTable(List<ProtoBaseStruct> rows)
    {
        var to = new PbWriteBuf(1 << 20);
        foreach (uint field in new uint[] { ResFileHead.FileTag, 0, 0, (uint)rows.Count, 0 })
            to.writeUInt32(field);
        foreach (ProtoBaseStruct row in rows)
            row.pack(to, 0, new PbStack());
        return to.getBeginPtr()![..to.getUsedSize()];
    }

    /// <summary>
    /// Opens inherited level fields to the tests through setters. An initializer such as "Level = {
    /// Type = ... }" changes the level that the constructor has already attached, before any actor
    /// is added.
    /// </summary>
    internal sealed class TestLevel(BattleContext context) : BattleLevelLogic(context)
    {
        public LevelLogicType Type
        {
            set => m_levelLogicType = value;
        }

        public LevelBaseConfig Config
        {
            set => m_curLevelBaseCfg = value;
        }

        /// <summary>Around what stands in the way.</summary>
        public TSVector? Detour { get; set; }

        /// <summary>
        /// Adds nothing to the path unless a detour is set. With one, the path is the detour
        /// followed by the end, whatever the start is.
        /// </summary>
        public override void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath)
        {
            if (Detour is { } way)
                movePath.AddRange([way, endPos]);
        }
    }
}
