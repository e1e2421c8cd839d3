/*
 * Follows actors through their life: ids and creation, the frames in which they act, death,
 * revival, changes of form, toughness and the events for their visuals. Each test builds its own
 * arena, adds rows where the defaults do not suffice, and moves time forward by whole frames.
 * Small components at the end count updates or create actors in the middle of a frame, and a
 * recording visual and log handler catch what the battle reports.
 */
using ProtoBase;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Actors;

public class ActorLifeTests
{
    /// <summary>
    /// The player gets 2, the failed monster takes 3 with it, and the next monster gets 4. Tests
    /// that look up id 3 rely on this counting.
    /// </summary>
    [Fact]
    public void IdsStartAtTwoAndAFailureUsesOneUp()
    {
        var arena = new ActorArena();
        Assert.Equal(2u, arena.AddPlayer().ActorID);
        Assert.Null(arena.TryAddMonster(999));
        Assert.Equal(4u, arena.AddMonster().ActorID);
        Assert.Null(arena.Actors.GetActorById(3));
        Assert.Single(arena.Actors.GetAllActorsBySide(ActorEntitySide.SideDef));
    }

    /// <summary>
    /// The parent has id 2, so the newborn is 3. Its counter is attached during the parent's update
    /// and still runs once in that same frame.
    /// </summary>
    [Fact]
    public void WhoIsBornDuringAFrameActsInIt()
    {
        var arena = new ActorArena();
        MonsterEntity parent = arena.AddMonster();
        parent.AddCmpt<Breeder>()!.Arena = arena;
        arena.Step();
        Assert.Equal(1, arena.Actors.GetActorById(3)!.GetCmpt<Counter>()!.Runs);
    }

    /// <summary>
    /// In this level type monsters sit out the first frame and get twice the delta time in the
    /// second, so they lose no simulated time. The player keeps updating in each frame with the
    /// normal step.
    /// </summary>
    [Fact]
    public void HordesActInEverySecondFrameWithADoubleStep()
    {
        var arena = new ActorArena { Level = { Type = LevelLogicType.YiJieShouChao } };
        Counter player = arena.AddPlayer().AddCmpt<Counter>()!;
        arena.AddMonster();
        arena.AddMonster();
        Counter monster = arena.AddMonster().AddCmpt<Counter>()!;
        arena.Step();
        Assert.Equal((1, 0), (player.Runs, monster.Runs));
        arena.Step();
        Assert.Equal((2, 1), (player.Runs, monster.Runs));
        Assert.Equal(arena.Context.deltaTime * 2, monster.LastStep);
        Assert.Equal(arena.Context.deltaTime, player.LastStep);
    }

    [Fact]
    public void TheDeadGoWhenTheirTimeHasComeAndEqualNothingThen()
    {
        var arena = new ActorArena(
            1,
            new MonsterCfg
            {
                MonsterID = 102,
                ModelID = 1,
                Hp = 50,
                HpCount = 1,
                DiedDestroyTime = FP.Half,
            }
        );
        PlayerEntity player = arena.AddPlayer();
        MonsterEntity monster = arena.AddMonster(102);
        var died = new List<ActorEntity>();
        arena.Actors.OnActorDieAction += died.Add;
        ActorArena.Hit(monster, 60, player);
        Assert.Equal([monster], died);
        Assert.True(monster.IsDied);
        Assert.False(ActorEntityHelper.CanBeSelectAsTarget(monster));
        Assert.Equal(player.ActorID, monster.KillCasterId);
        // The row lets the body stay for half a second: it is still there after 14 frames and gone
        // after 16.
        arena.Step(14);
        Assert.True(monster != null);
        arena.Step(2);
        // The variable still holds the object. Entity's own comparison treats a removed entity as
        // equal to null, so the operator has to be used here instead of Assert.Null.
        Assert.True(monster == null);
        Assert.Null(arena.Actors.GetActorById(3));

        // A dead player is not removed, even after 60 frames, and can therefore be revived by a
        // state event. Reviving leads to Idle and brings the collider back.
        ActorArena.Hit(player, 5000);
        arena.Step(60);
        Assert.True(player != null && player.IsDied);
        ActorEntityEventHelper.SendStateEvent(player!, ActorStateEvent.Actor_Relive, null);
        Assert.Equal(ActorStateID.Idle, player!.CurrState);
        Assert.True(player.ColliderEnable);
    }

    /// <summary>
    /// While the player appears, a blow of 5000 leaves him 1 hit point and counts as no kill. After
    /// 50 frames he has arrived, and the same blow kills him and is credited.
    /// </summary>
    [Fact]
    public void WhoIsStillArrivingCannotFallAndNobodyHasBeatenHim()
    {
        var arena = new ActorArena();
        PlayerEntity player = arena.AddPlayer();
        MonsterEntity monster = arena.AddMonster();
        int kills = 0;
        arena.Actors.OnActorKillAction += (_, _, _) => kills++;
        ActorEntityEventHelper.SendStateEvent(player, ActorStateEvent.Actor_EnterAppear, null);
        ActorArena.Hit(player, 5000, monster);
        Assert.Equal((1L, ActorStateID.Appear, 0), (player.ActorData.HP, player.CurrState, kills));
        arena.Step(50);
        ActorArena.Hit(player, 5000, monster);
        Assert.Equal((0L, ActorStateID.Die, 1), (player.ActorData.HP, player.CurrState, kills));
    }

    [Fact]
    public void AVisualHearsMergedEventsOnceAndInOrder()
    {
        var arena = new ActorArena();
        var visual = new Visual();
        arena.Context.visualFactory.RegVisualFactory(
            (int)EntityTypeDefine.EntityMonster,
            (_, entity) => visual.Bind(entity),
            (_, _) => { }
        );
        MonsterEntity monster = arena.AddMonster();
        // Drops whatever was reported while the monster was being created.
        visual.Heard.Clear();
        monster.Position = new TSVector(1, 0, 0);
        monster.Target = arena.AddPlayer();
        monster.Position = new TSVector(2, 0, 0);
        Assert.Empty(visual.Heard);
        monster.FlushVisualEvent();
        // The position changed twice but is reported once, at the place of its first change,
        // before the target. Nothing is heard until the flush.
        Assert.Equal([EntityVisualEvent.BASE_TRANSFROM_CHANGE, EntityVisualEvent.ACTOR_TARGET_CHANGE], visual.Heard);

        visual.Heard.Clear();
        // Runs on the first event heard, which is the position change. The end event is thus sent
        // before the start event has been delivered, and is still heard after it.
        visual.Then = () => monster.SendVisualEvent(EntityVisualEvent.ACTOR_BIANSHEN_END, 8u, true, true);
        monster.Position = new TSVector(3, 0, 0);
        monster.SendVisualEvent(EntityVisualEvent.ACTOR_BIANSHEN_START, 7u, true, true);
        Assert.Equal(
            [EntityVisualEvent.BASE_TRANSFROM_CHANGE, EntityVisualEvent.ACTOR_BIANSHEN_START, EntityVisualEvent.ACTOR_BIANSHEN_END],
            visual.Heard
        );
        // Each event sees its own parameter, even when sent from within another. The position
        // change has none, and once all are delivered the current parameter is null again.
        Assert.Equal([null, 7u, 8u], visual.Params.TakeLast(3));
        Assert.Null(monster.EventParam.GetCurrentParam(0));
    }

    /// <summary>
    /// A ratio of 0.3 takes 30 percent off the 1000 hit points of the default monster. Ratios below
    /// zero or above one leave them as they are. The ratio is text because attributes cannot hold
    /// decimals.
    /// </summary>
    [Theory]
    [InlineData("0.3", 700)]
    [InlineData("-0.5", 1000)]
    [InlineData("1.5", 1000)]
    public void MonstersAreWeakenedWithinReason(string ratio, int maxHp)
    {
        var arena = new ActorArena();
        arena.Context.monsterWeakHpRatio = FP.FromDecimal(decimal.Parse(ratio, System.Globalization.CultureInfo.InvariantCulture));
        // Four decimals count, and 0.7 is a little less.
        Assert.InRange((long)arena.AddMonster().ActorData.AttrData.MaxHP, maxHp - 1, maxHp);
    }

    [Fact]
    public void RatesOfTheLevelAndOfTheSpawnCount()
    {
        var arena = new ActorArena { Level = { Config = new LevelBaseConfig { HpAddRate = FP.FromDecimal(0.7m) } } };
        // The level's rate is added to one: 1000 * 1.7 would be 1700, but 0.7 is slightly less in
        // fixed point and the fraction is cut, which leaves 1699.
        Assert.Equal((BigNumber)1699, arena.AddMonster().ActorData.AttrData.MaxHP);
        var param = new MonsterCreateParam
        {
            m_monsterID = ActorArena.MonsterId,
            m_hpAddRate = 2,
            m_atkAddRate = 3,
        };
        // The spawn rate multiplies directly, so attack 10 becomes 30 and not 40.
        Assert.Equal((BigNumber)30, arena.TryAddMonster(param: param)!.ActorData.AttrData.Damage);
        // With an attack rate of zero the hit point rate of 2 is ignored as well and the level's
        // rate counts again. The two spawn rates work only as a pair.
        param.m_atkAddRate = 0;
        Assert.Equal((BigNumber)1699, arena.TryAddMonster(param: param)!.ActorData.AttrData.MaxHP);
    }

    /// <summary>
    /// At full health the monster uses the skills of its own row, although the upper form covers
    /// that range too. At 40 of 100 it takes the lower form. Back at 60 it takes the upper form and
    /// does not return to its first skills.
    /// </summary>
    [Fact]
    public void AMonsterChangesItsFormWithItsHitPoints()
    {
        var arena = new ActorArena(
            1,
            new MonsterCfg
            {
                MonsterID = 103,
                ModelID = 1,
                Hp = 100,
                HpCount = 1,
                Skills = [11, 0, 0, 0],
            },
            new MonsterTransformConfig
            {
                MonsterID = 103,
                TransFormType = 1,
                MinHPPercent = FP.Half,
                MaxHPPercent = 1,
                Skills = [12, 0, 0, 0],
            },
            new MonsterTransformConfig
            {
                MonsterID = 103,
                TransFormType = 1,
                MaxHPPercent = FP.Half,
                Skills = [13, 0, 0, 0],
            }
        );
        MonsterEntity monster = arena.AddMonster(103);
        Assert.Equal(11u, monster.GetSkillByIdx(0));
        monster.ActorData.HP = 40;
        Assert.Equal(13u, monster.GetSkillByIdx(0));
        monster.ActorData.HP = 60;
        Assert.Equal(12u, monster.GetSkillByIdx(0));
        // An index past the four skill slots yields 0 instead of throwing.
        Assert.Equal(0u, monster.GetSkillByIdx(4));
    }

    /// <summary>
    /// A loss of 30 leaves 70 and the buff for the unbroken state. The next 80 exceed that, so buff
    /// 32 replaces buff 31. RecoverTime is 1, and after 31 frames the full 100 and buff 31 are
    /// back.
    /// </summary>
    [Fact]
    public void ToughnessBreaksAndComesBack()
    {
        var arena = new ActorArena(
            1,
            [
                new MonsterCfg
                {
                    MonsterID = 104,
                    ModelID = 1,
                    Hp = 100,
                    HpCount = 1,
                    ToughnessCfg = new Toughness { ID = 5, Num = 100 },
                },
                new ToughnessConfig
                {
                    ID = 5,
                    ToughnessType = 2,
                    IsCanRecover = 1,
                    RecoverTime = 1,
                    BeforeBreakUpBuff = [31, 0, 0, 0],
                    AfterBreakUpBuff = [32, 0, 0, 0],
                },
                .. BuffRows.Of(31),
                .. BuffRows.Of(32),
            ]
        );
        MonsterEntity monster = arena.AddMonster(104);
        monster.CheckToughnessNum(1, 30);
        Assert.Equal(70, monster.ActorData.AttrData.GroundToughnessNum);
        Assert.Equal([31], monster.BuffMgr.GetBuffList().Select(buff => buff.BuffID));
        monster.CheckToughnessNum(1, 80);
        Assert.Equal([32], monster.BuffMgr.GetBuffList().Select(buff => buff.BuffID));
        arena.Step(31);
        Assert.Equal(100, monster.ActorData.AttrData.GroundToughnessNum);
        Assert.Equal([31], monster.BuffMgr.GetBuffList().Select(buff => buff.BuffID));
    }

    /// <summary>
    /// A missing model or AI row is tolerated: the monster is created, idles for 30 frames, and the
    /// log names model 77. An unknown buff is turned down with false, and a player whose weapon has
    /// no row is not created at all.
    /// </summary>
    [Fact]
    public void MissingRowsRefuseTheActorAndTheBattleGoesOn()
    {
        var arena = new ActorArena(
            1,
            new MonsterCfg
            {
                MonsterID = 105,
                ModelID = 77,
                AITaskID = 88,
                Hp = 10,
                HpCount = 1,
            }
        );
        var log = new LineCatcher();
        // Installed before the monster is added, so that messages from its creation are caught.
        BLogger.SetLogHandler(log);
        MonsterEntity monster = arena.AddMonster(105);
        Assert.False(monster.BuffMgr.AddBuff(4711, null, false, 0));
        var param = new PlayerCreateParam { weaponID = 66 };
        Assert.Null(arena.Actors.CreateActorEntity(ActorEntityCreateData.CreatePlayerCreateData(param, ActorEntitySide.SideAtk), true));
        Assert.Contains(log.Lines, line => line.Contains("77"));
        arena.Step(30);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
    }

    private sealed class LineCatcher : BIDLogHandler
    {
        public readonly List<string> Lines = [];

        public void Log(BLogEvent logEvent) => Lines.Add(logEvent.ToString()!);
    }

    /// <summary>
    /// Remembers how often it ran and the last step it was given, which shows both skipped frames
    /// and doubled steps.
    /// </summary>
    private sealed class Counter : ActorEntityCmpt
    {
        public int Runs;
        public FP LastStep;

        public override void FixedUpdate(FP deltaTime)
        {
            Runs++;
            LastStep = deltaTime;
        }
    }

    private sealed class Breeder : ActorEntityCmpt
    {
        public ActorArena? Arena;

        public override void FixedUpdate(FP deltaTime)
        {
            Arena?.AddMonster().AddCmpt<Counter>();
            // Cleared after the first birth, so only one child is born however many frames follow.
            Arena = null;
        }
    }

    private sealed class Visual : IEntityVisual
    {
        private Entity m_entity = null!;

        public readonly List<EntityVisualEvent> Heard = [];
        public readonly List<object?> Params = [];
        public Action? Then;

        /// <summary>
        /// Returns itself so that it can serve directly as the factory's result. One instance is
        /// used for all monsters of the test and reads parameters from the one bound last.
        /// </summary>
        public Visual Bind(Entity entity)
        {
            m_entity = entity;
            return this;
        }

        public void OnEntityEvent(int eventId)
        {
            Heard.Add((EntityVisualEvent)eventId);
            // The parameter has to be fetched during the call, as it is gone when the event is
            // over.
            Params.Add(m_entity.EventParam.GetCurrentParam(eventId));
            Action? then = Then;
            // Cleared before it is invoked, so that an event sent by the action does not start the
            // action again.
            Then = null;
            then?.Invoke();
        }
    }
}
