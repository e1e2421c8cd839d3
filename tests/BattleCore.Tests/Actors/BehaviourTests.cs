/*
 * Runs monsters on small behaviour trees and checks what they do over many frames: waiting,
 * moving, chasing, seeking a clear line of sight, being stunned and picking targets. Each tree is
 * a set of task rows linked by id, and the helper at the end adds a monster whose behaviour starts
 * at the Root row. Tests therefore define that row themselves, add the actors, and step the arena
 * until the effect must be visible. The last targeting test is about the player instead and needs
 * no tree.
 */
using BattleCore.Physics2D;
using ProtoBase;
using Xunit;
using ZylFixLib;
using static BattleCore.Tests.Actors.ActorArena;

namespace BattleCore.Tests.Actors;

public class BehaviourTests
{
    private const uint Root = 5001;
    private const uint Monster = 110;

    /// <summary>
    /// The wait of one second still holds after 31 frames, and the move begins in the next one. At
    /// speed 2 the distance of 2 is covered well within 40 frames. After 60 more the monster has
    /// gone beyond 2, so the sequence has started over.
    /// </summary>
    [Fact]
    public void ASequenceTakesOneStepAFrame()
    {
        ActorArena arena = Arena(
            Task(Root, AITaskType.SequeneceType, [1, 2], 1),
            Task(1, AITaskType.WaitType, [], 1, 1),
            Task(2, AITaskType.MoveFixDirDistance, [], 90, 2)
        );
        MonsterEntity monster = arena.AddMonster(Monster);
        arena.Step(31);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
        arena.Step();
        Assert.Equal(ActorStateID.Move, monster.CurrState);
        arena.Step(40);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
        Assert.InRange((float)monster.Position.x, 1.9f, 2.01f);
        arena.Step(60);
        Assert.True(monster.Position.x > 2);
    }

    /// <summary>
    /// Of the enemies at 5 and -9 the nearer is chosen, and the chase ends about 1.5 before him.
    /// When he dies, the next round of the sequence selects the far one.
    /// </summary>
    [Fact]
    public void ItChasesTheNearestEnemyUntilHeIsReached()
    {
        ActorArena arena = Arena(
            Task(Root, AITaskType.SequeneceType, [1, 2], 1),
            Task(1, AITaskType.SelectTargetTask, []),
            Task(2, AITaskType.MoveFollowType, [], FP.FromDecimal(1.5m), 3)
        );
        PlayerEntity far = arena.AddPlayer(-9);
        PlayerEntity near = arena.AddPlayer(5);
        MonsterEntity monster = arena.AddMonster(Monster);
        arena.Step(80);
        Assert.True(monster.Target == near);
        Assert.InRange((float)(near.Position.x - monster.Position.x), 1f, 1.51f);
        ActorArena.Hit(near, 5000);
        arena.Step(10);
        Assert.True(monster.Target == far);
    }

    [Fact]
    public void WhoWaitsLooksAtHisTargetUnlessHeStandsOnIt()
    {
        ActorArena arena = Arena(Task(Root, AITaskType.WaitType, [], 9, 9, 1));
        PlayerEntity player = arena.AddPlayer(5);
        MonsterEntity monster = arena.AddMonster(Monster);
        monster.Target = player;
        arena.Step(2);
        Assert.Equal(1f, (float)monster.Forward.x, 0.001f);
        // Standing on the target leaves no direction to look in, so the forward vector must keep
        // its last value and not become zero.
        monster.Position = player.Position;
        arena.Step();
        Assert.Equal(1f, (float)monster.Forward.x, 0.001f);
    }

    /// <summary>
    /// The box at x = 2 stands between the player at 0 and the monster at 5. Wherever the monster
    /// ends up after 300 frames, it must have a clear line to the player.
    /// </summary>
    [Fact]
    public void NobodyStopsBehindABoulder()
    {
        ActorArena arena = Arena(
            Task(Root, AITaskType.SequeneceType, [1, 2], 1),
            Task(1, AITaskType.SelectTargetTask, []),
            Task(2, AITaskType.BasedPlayerDistance, [3, 3, 4], 100),
            Task(3, AITaskType.WaitType, [], 1, 1),
            Task(4, AITaskType.MoveFollowType, [], 6, 2)
        );
        arena.Context.world.AddBoxCollider(
            "boulder",
            new TSVector2(2, 0),
            TSVector2.right,
            new TSVector2(1, 2),
            BattleLayer.ColliderSceneBoxLayer,
            BodyType.Static,
            0
        );
        // The level gives no path without this point. It lies beside the box, so that there is a
        // way around it.
        arena.Level.Detour = new TSVector(3, 0, 3);
        PlayerEntity player = arena.AddPlayer();
        MonsterEntity monster = arena.AddMonster(Monster, 5);
        arena.Step(300);
        Assert.False(AIHelper.IsHidden(monster, player), $"stands at {monster.Position}");
    }

    [Fact]
    public void AStunnedOneStandsStillAndGoesOnAfterwards()
    {
        ActorArena arena = Arena([
            Task(Root, AITaskType.SequeneceType, [1, 2], 0),
            Task(1, AITaskType.WaitType, [], 1, 1),
            Task(2, AITaskType.MoveFixDirDistance, [], 0, 5),
            .. BuffRows.State(1, BuffStateID.BUFF_STATE_STUN),
        ]);
        MonsterEntity monster = arena.AddMonster(Monster);
        arena.Step();
        monster.BuffMgr.AddBuff(1, null, false, 0);
        arena.Step(90);
        // The wait of one second would have ended during these 90 frames, so it is the stun that
        // keeps the monster at the origin.
        Assert.Equal(TSVector.zero, monster.Position);
        monster.BuffMgr.RmvBuff(1);
        // Four frames are enough to get moving, far fewer than a full wait, so the time spent
        // stunned counts towards the wait.
        arena.Step(4);
        Assert.Equal(ActorStateID.Move, monster.CurrState);
    }

    /// <summary>
    /// The stun falls into the watching step, while the target stands still. Steps taken after the
    /// stun must be picked up all the same.
    /// </summary>
    [Fact]
    public void WhoWasStunnedWhileHeWatchedRepeatsTheStepsThatHeSeesAfterwards()
    {
        ActorArena arena = Arena([
            Task(Root, AITaskType.SequeneceType, [1, 2], 1),
            Task(1, AITaskType.SelectTargetTask, []),
            Task(2, AITaskType.RepeatTargetSteps, [], FP.FromDecimal(0.5m), 9),
            .. BuffRows.State(1, BuffStateID.BUFF_STATE_STUN),
        ]);
        PlayerEntity player = arena.AddPlayer(5);
        MonsterEntity monster = arena.AddMonster(Monster);
        arena.Step(2);
        monster.BuffMgr.AddBuff(1, null, false, 0);
        arena.Step(60);
        monster.BuffMgr.RmvBuff(1);
        for (int i = 0; i < 40; i++)
        {
            // Moved by hand, 0.1 in each frame and 4 in all, before the step so that the monster
            // sees the new position in the same frame.
            player.Position += TSVector.right * FP.EN1;
            arena.Step();
        }
        Assert.Equal(ActorStateID.Move, monster.CurrState);
        Assert.True(monster.Position.x > 1, $"stands at {monster.Position}");
    }

    /// <summary>
    /// Root contains task 1, which contains Root again; task 77 has no row and type 55 is unknown.
    /// Nothing is asserted because returning from creation and from ten frames, without an
    /// exception or endless recursion, is the result.
    /// </summary>
    [Fact]
    public void RowsThatContainThemselvesOrAreMissingEndTheList()
    {
        ActorArena arena = Arena(
            Task(Root, AITaskType.SequeneceType, [1, 2, 77], 1),
            Task(1, AITaskType.SequeneceType, [Root], 1),
            Task(2, (AITaskType)55, [])
        );
        arena.AddMonster(Monster);
        arena.Step(10);
    }

    /// <summary>
    /// The monster's row lists no skills, so the attack task finds nothing to cast and the monster
    /// stays idle.
    /// </summary>
    [Fact]
    public void ASkillThatIsNotThereIsNotCast()
    {
        ActorArena arena = Arena(Task(Root, AITaskType.SequeneceType, [1], 1), Task(1, AITaskType.AttackType, [], 4));
        MonsterEntity monster = arena.AddMonster(Monster);
        arena.Step(10);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
    }

    [Fact]
    public void WeightsChooseAndDrawOnce()
    {
        ActorArena arena = Arena(
            Task(Root, AITaskType.RandomSelectType, [1, 2], 0, 5),
            Task(1, AITaskType.WaitType, [], 9, 9),
            Task(2, AITaskType.WaitType, [], 9, 9)
        );
        arena.AddMonster(Monster);
        // Must use the seed that Arena passes. One draw from 0 to 5, the sum of the weights, is
        // taken here; if the battle has drawn exactly once too, the next numbers agree. No frame
        // is run, so the choice is made when the monster is added.
        TSRandom expected = TSRandom.New(3);
        expected.Next(FP.Zero, 5);
        Assert.Equal(expected.Next(), arena.Context.random.Next());
    }

    /// <summary>
    /// The hidden monster is at distance 3 and the visible one at 9, yet the visible one is chosen.
    /// It stays the target after the box is gone, although the other is nearer; only its death
    /// makes the player switch. With both dead the target is null.
    /// </summary>
    [Fact]
    public void AVisibleEnemyComesBeforeAllHiddenOnes()
    {
        ActorArena arena = Arena();
        PlayerEntity player = arena.AddPlayer();
        MonsterEntity hidden = arena.AddMonster(x: 3);
        MonsterEntity seen = arena.AddMonster(z: 9);
        PhyGameObject box = arena.Context.world.AddBoxCollider(
            "box",
            new TSVector2(1, 0),
            TSVector2.right,
            TSVector2.oneVector,
            BattleLayer.ColliderSceneBoxLayer,
            BodyType.Static,
            0
        );
        arena.Step();
        Assert.True(player.Target == seen);
        arena.Context.world.RemoveGameObject(box);
        arena.Step(5);
        Assert.True(player.Target == seen);
        ActorArena.Hit(seen, 5000);
        arena.Step();
        Assert.True(player.Target == hidden);
        ActorArena.Hit(hidden, 5000);
        arena.Step();
        Assert.Null(player.Target);
    }

    /// <summary>
    /// Uses the fixed seed 3 and appends a monster row whose AITaskID is Root. Its speed of 2 and
    /// 100 hit points are what the distances and blows in the tests are measured against.
    /// </summary>
    private static ActorArena Arena(params ProtoBaseStruct[] rows) =>
        new(
            3,
            [
                .. rows,
                new MonsterCfg
                {
                    MonsterID = Monster,
                    ModelID = 1,
                    Hp = 100,
                    HpCount = 1,
                    MoveSpeed = 2,
                    AITaskID = Root,
                },
            ]
        );
}
