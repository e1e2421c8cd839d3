using System.Diagnostics;
using BattleCore;
using BattleCore.Tests.Base;
using BattleCore.Tests.Frame;

/// <summary>Logic frames a second without a screen, with the game's own tables and skills.</summary>
static class CrowdBench
{
    const uint Weapon = 110001,
        Crow = 103,
        Moth = 105;

    public static void Run(Action<string> print)
    {
        TestTables.ForgetAll();
        new BattleFileDriver(Path.Combine(AppContext.BaseDirectory, "../../../content")).Register();
        if (ItemConfigMgr.Instance.GetEquipCfg(Weapon) == null)
        {
            print("no battle tables: build content/ first");
            return;
        }
        print($"{"battle", -24} {"actors", 7} {"bullets", 8} {"frames/s", 9} {"bytes/frame", 12}");
        Row(print, "a crowd that shoots", Moth, 99);
        Row(print, "300 monsters", Crow, 300);
        foreach (int count in new[] { 50, 100, 200, 400, 800 })
            Row(print, $"cost of {count}", Crow, count);
    }

    static void Row(Action<string> print, string name, uint monster, int count)
    {
        PlayerCreateParam hero = BattleStage.MakeHero(Weapon, 1_000_000_000, 1);
        using BattleRunner runner = BattleRunner.Start(CrowdLevel.Param(monster, count, hero), 1)!;
        // a crowd that dies is no longer one: the measuring takes thousands of frames
        foreach (ActorEntity actor in runner.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
            actor.ActorData.HP = actor.ActorData.AttrData.MaxHP = int.MaxValue;
        // the compiler takes its time until all is as fast as it gets
        for (var warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 700 || runner.Frame < 300; )
            runner.RunFrame();
        BattleContext context = runner.Battle.Context;
        long bullets = 0;
        int frames = 0;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        while (watch.ElapsedMilliseconds < 700 || frames < 60)
        {
            runner.RunFrame();
            frames++;
            bullets += context.bulletMgr.GetBulletsForDebug().Count;
        }
        double seconds = watch.Elapsed.TotalSeconds;
        if (runner.IsFinished)
            throw new InvalidOperationException($"{name}: the fight has ended while it was measured");
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Figures.Note(name, frames / seconds, "frames/s", isMuch: true);
        print($"{name, -24} {context.actorMgr.GetAllActors().Count, 7} {bullets / frames, 8} {frames / seconds, 9:0} {bytes / frames, 12}");
    }
}
