using BattleCore.Physics2D;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Actors;

public class MoveTests
{
    private readonly ActorArena m_arena = new();

    [Fact]
    public void AHeldDirectionMovesUntilItIsLetGo()
    {
        PlayerEntity player = m_arena.AddPlayer();
        Steer(player, 1, 0);
        m_arena.Step(10);
        Assert.Equal(ActorStateID.Move, player.CurrState);
        Assert.InRange((float)player.Position.x, 0.999f, 1.001f);
        Assert.Equal(FP.Zero, player.Position.z);
        ActorEntityEventHelper.SendCtrlMove(player, false, default);
        Assert.Equal(ActorStateID.Move, player.CurrState);
        m_arena.Step();
        Assert.Equal(ActorStateID.Idle, player.CurrState);
    }

    [Fact]
    public void RowsAreFartherApartThanColumns()
    {
        PlayerEntity player = m_arena.AddPlayer();
        Steer(player, 0, 1);
        m_arena.Step(10);
        Assert.InRange((float)player.Position.z, 1.229f, 1.231f);
    }

    [Fact]
    public void AWallStopsWhoRunsIntoItAndLeadsWhoComesAslant()
    {
        m_arena.Context.world.AddBoxCollider(
            "wall",
            new TSVector2(2, 0),
            TSVector2.right,
            new TSVector2(1, 20),
            BattleLayer.BounderLayer,
            BodyType.Static,
            0
        );
        PlayerEntity player = m_arena.AddPlayer();
        Steer(player, 1, 0);
        m_arena.Step(60);
        Assert.InRange((float)player.Position.x, 1f, 1.25f);
        Assert.Equal(FP.Zero, player.Position.z);
        Steer(player, FP.FromDecimal(0.7071m), FP.FromDecimal(0.7071m));
        m_arena.Step(30);
        Assert.InRange((float)player.Position.x, 1f, 1.25f);
        Assert.InRange((float)player.Position.z, 2f, 3f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(-0.4)]
    public void WhoWalksAgainstABoulderPassesItOnItsNearerSide(double aside)
    {
        m_arena.Context.world.AddBoxCollider(
            "boulder",
            new TSVector2(FP.FromDecimal((decimal)aside), 3),
            TSVector2.right,
            new TSVector2(2, 1),
            BattleLayer.ColliderSceneBoxLayer,
            BodyType.Static,
            0
        );
        PlayerEntity player = m_arena.AddPlayer();
        Steer(player, 0, 1);
        m_arena.Step(90);
        Assert.True(player.Position.z > 5, $"stands at {player.Position}");
        Assert.True((float)player.Position.x * aside <= 0, $"took the longer way, to {player.Position}");
    }

    [Fact]
    public void APlayerPushesWhoIsAheadAndSlowsDown()
    {
        PlayerEntity player = m_arena.AddPlayer();
        MonsterEntity monster = m_arena.AddMonster(x: 1);
        MonsterEntity aside = m_arena.AddMonster(z: 1);
        m_arena.Step();
        Steer(player, 1, 0);
        m_arena.Step(10);
        Assert.InRange((float)player.Position.x, 0.49f, 0.56f);
        Assert.InRange((float)(monster.Position.x - player.Position.x), 0.95f, 1.01f);
        Assert.Equal(FP.Zero, aside.Position.x);
    }

    [Fact]
    public void AMoveToAPointEndsAtItsStopDistance()
    {
        MonsterEntity monster = m_arena.AddMonster();
        m_arena.Step();
        ActorEntityEventHelper.SendCtrlMoveToPos(monster, new TSVector(4, 0, 0), 1);
        m_arena.Step(200);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
        Assert.InRange((float)monster.Position.x, 2.99f, 3.1f);
        ActorEntityEventHelper.SendCtrlMoveToPos(monster, monster.Position, 0);
        Assert.Equal(ActorStateID.Idle, monster.CurrState);
    }

    [Fact]
    public void ShapesFindTheActorsThatTheyTouch()
    {
        MonsterEntity near = m_arena.AddMonster(x: 3);
        MonsterEntity side = m_arena.AddMonster(x: 3, z: 2);
        MonsterEntity far = m_arena.AddMonster(x: 9);
        MonsterEntity hidden = m_arena.AddMonster(x: 4);
        hidden.ColliderEnable = false;
        ActorPhysics physics = m_arena.Actors.Physics;
        var enemies = new ActorEntitySideFilter(ActorEntitySide.SideAtk, true);
        var from = new TSVector(0, 1, 0);
        var found = new List<ActorEntity>();

        physics.RaycastActor(from, TSVector.right, 5, found, enemies);
        Assert.Equal([near], found);
        physics.SphereCastActor(from, 2, TSVector.right, 5, found, enemies);
        Assert.Equal([near, side], found);
        physics.SphereOverlapActor(from, 9, found, enemies);
        Assert.Equal([near, side, far], found);
        physics.RangeOverlapActor(from, 9, TSVector.right, 40, found, enemies);
        Assert.Equal([near, far], found);
        physics.BoxOverlapActor(new TSVector(5, 1, 0), 2, 10, TSVector.right, found, enemies);
        Assert.Equal([near, far], found);
        physics.SphereOverlapActor(from, 9, found, new ActorEntitySideFilter(ActorEntitySide.SideAtk, false));
        Assert.Empty(found);
    }

    private static void Steer(ActorEntity actor, FP x, FP z) => ActorEntityEventHelper.SendCtrlMove(actor, true, new TSVector2(x, z));
}
