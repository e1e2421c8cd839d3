using Xunit;

namespace BattleCore.Tests.Actors;

public class CrowdTests
{
    [Fact]
    public void EqualSeedsGiveEqualFightsAlsoSideBySide()
    {
        ActorArena first = Crowd.Build(9, 30, 2, true);
        ActorArena second = Crowd.Build(9, 30, 2, true);
        ActorArena other = Crowd.Build(10, 30, 2, true);
        for (int frame = 0; frame < 1500; frame++)
        {
            Run(first);
            Run(other);
            Run(second);
            Assert.Equal(BattleStateHash.Of(first.Battle), BattleStateHash.Of(second.Battle));
        }
        Assert.NotEqual(BattleStateHash.Of(first.Battle), BattleStateHash.Of(other.Battle));
    }

    /// <summary>
    /// A new number means that recorded battles end otherwise than they did: on
    /// another machine that is a fault, after a change of the rules it must be wanted.
    /// </summary>
    [Fact]
    public void EveryMachineFightsTheSameFight()
    {
        ActorArena arena = Crowd.Build(9, 30, 2, true);
        arena.Step(10_000);
        Assert.Equal(15858868721142119777, BattleStateHash.Of(arena.Battle));
    }

    [Fact]
    public void ACrowdThatHasWarmedUpAllocatesNothing()
    {
        ActorArena arena = Crowd.Build(9, 60, 2, true);
        arena.Step(3000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        arena.Step(600);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private static void Run(ActorArena arena)
    {
        arena.Context.pools.MakeCurrent();
        arena.Step();
    }
}
