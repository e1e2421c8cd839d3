using System.Diagnostics;
using BattleCore.Tests.Base;
using BattleRun;

/// <summary>Logic frames a second of a night against hordes, as it is fought and as full as it may get.</summary>
static class TideBench
{
    const uint Level = 116001,
        Map = 116001,
        Wick = 3951,
        Lantern = 3;
    const int Monsters = 300,
        Things = 500;

    public static void Run(Action<string> print)
    {
        TestTables.ForgetAll();
        new BattleCore.BattleFileDriver(Path.Combine(AppContext.BaseDirectory, "../../../content")).Register();
        print($"{"beast tide", -24} {"monsters", 8} {"things", 8} {"frames/s", 9} {"bytes/frame", 12}");
        using (var night = new Tide(Level, Map, 3500, seed: 6))
            Row(print, "a night", night, night.Step);
        using var crowd = new Tide(Level, Map, 1, seed: 1, reaction: 0);
        crowd.Crowd(Wick, Monsters, Lantern, Things);
        for (int i = 0; i < 300; i++)
            crowd.Battle.RunFrame();
        Row(print, "300 monsters, 500 things", crowd, crowd.Battle.RunFrame);
    }

    static void Row(Action<string> print, string name, Tide night, Action step)
    {
        var (frames, monsters, things) = (0, 0L, 0L);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = new Stopwatch();
        while (watch.ElapsedMilliseconds < 700 && !night.Battle.IsFinished)
        {
            watch.Start();
            step();
            watch.Stop();
            frames++;
            if (frames % 30 != 0)
                continue;
            monsters = Math.Max(monsters, night.Alive);
            things = Math.Max(things, night.Logic.GetBeastTideCollectMgr().Count);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Figures.Note(name, frames / watch.Elapsed.TotalSeconds, "frames/s", isMuch: true);
        print($"{name, -24} {monsters, 8} {things, 8} {frames / watch.Elapsed.TotalSeconds, 9:0} {bytes / frames, 12}");
    }
}
