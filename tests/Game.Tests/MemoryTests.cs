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
    static long Least(int frames)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 20 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Dev.Step(frames);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
