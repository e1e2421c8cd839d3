using System.Diagnostics;
using BattleCore.Tests.Actors;

/// <summary>A crowd that chases, pushes and shoots at four players, as fast as it goes.</summary>
static class FightBench
{
    const int Monsters = 96;
    const int Players = 4;
    const int Frames = 3000;

    public static void Run(Action<string> print)
    {
        ActorArena arena = Crowd.Build(1, Monsters, Players, true);
        arena.Step(Frames);

        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long bullets = 0;
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Frames; i++)
        {
            arena.Step();
            bullets += arena.Context.bulletMgr.GetBulletsForDebug().Count;
        }
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        print($"{"fight",-14} {Frames / seconds,7:0} frames/s with {Monsters + Players} actors and {bullets / Frames} bullets, {bytes / Frames} bytes a frame");
    }
}
