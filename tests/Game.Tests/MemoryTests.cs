namespace Game.Tests;

/// <summary>What runs each frame takes no memory, and who leaves gives back what he took.</summary>
[Collection("game")]
public class MemoryTests
{
    [Fact]
    public void An_idle_hub_takes_none()
    {
        GameRun.Enter("idle");
        Dev.Step(120);
        Assert.Equal(0, Least(20));
        GameRun.Leave();
    }

    [Fact]
    public void A_fight_takes_some_only_when_something_happens()
    {
        GameRun.Enter("fighter");
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Until(() => BattleSys.Instance.IsInBattle() && BattleSys.Instance.GetLevelMgr().IsLoadedStatus, "the first stage");
        Dev.Step(200);
        int taking = Enumerable.Range(0, 600).Count(_ => Least(1, tries: 1) > 0);
        BattleSys.Instance.StopBattle(true);
        GameRun.Until<BattleResultUI>(30);
        GameRun.Leave();
        Assert.InRange(taking, 1, 250); // blows, falls, sounds
    }

    [Fact]
    public void Logins_leave_none_behind()
    {
        var held = new List<long>();
        for (int i = 0; i < 12; i++)
        {
            GameRun.Enter("guest");
            GameRun.Leave();
            Dev.Step(60);
            held.Add(GC.GetTotalMemory(forceFullCollection: true) >> 10);
        }
        Assert.True(held[^1] - held[3] < 200, $"KiB after each logout: {string.Join(" ", held)}");
    }

    /// <summary>Now and then something happens: a heartbeat, a resident who speaks.</summary>
    internal static long Least(int frames, int tries = 20)
    {
        long least = long.MaxValue;
        for (int i = 0; i < tries && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Dev.Step(frames);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
