using BattleCore;
using BattleRun;

namespace ContentBuilder.Tests;

/// <summary>The nights of the beast tide as players will find them.</summary>
[Collection(nameof(BattleContent))]
public sealed class TideTests
{
    /// <summary>Whoever moves holds out, levels come fast in the first minute, and whoever stands is mostly overrun.</summary>
    [Theory]
    [InlineData(116001, 116001, 3500)]
    [InlineData(116006, 116002, 8000)]
    [InlineData(116009, 116003, 13500)]
    public void MovingHoldsOut(uint level, uint map, int attack)
    {
        Assert.InRange(Held(reaction: 9), 3, 4);
        Assert.InRange(Held(reaction: 0), 0, 2);

        int Held(int reaction) =>
            Enumerable
                .Range(1, 4)
                .Count(seed =>
                {
                    using var night = new Tide(level, map, attack, seed, reaction);
                    int levelAfterAMinute = 0;
                    while (!night.Battle.IsFinished && !night.Hero.IsDied)
                    {
                        night.Step();
                        if (night.Battle.Frame == 60 * 30)
                            levelAfterAMinute = night.Level;
                    }
                    if (reaction > 0)
                        Assert.InRange(levelAfterAMinute, 6, 16);
                    return !night.Hero.IsDied;
                });
    }

    [Fact]
    public void ANightRepeatsFrameByFrameAlsoFromItsRecord()
    {
        var (first, second) = (Fight(out var record), Fight(out _));
        Assert.Equal(first, second);
        using var replay = BattleRunner.StartReplay(Tide.Param(116001, 116001, 3500), record, 5)!;
        foreach (ulong state in first)
        {
            replay.RunFrame();
            Assert.Equal(state, replay.Hash);
        }
        Assert.True(replay.IsFinished);

        static List<ulong> Fight(out InputCmdDataSet record)
        {
            using var night = new Tide(116001, 116001, 3500, seed: 5);
            var states = new List<ulong>();
            while (!night.Battle.IsFinished)
            {
                night.Step();
                states.Add(night.Battle.Hash);
            }
            record = night.Battle.Battle.InputSet;
            return states;
        }
    }

    [Fact]
    public void ThreeHundredMonstersAndFiveHundredThingsAllocateNothing()
    {
        using var night = new Tide(116001, 116001, 1, seed: 1, reaction: 0);
        night.Crowd(3951, 300, 3, 500);
        for (int i = 0; i < 60; i++)
            night.Battle.RunFrame();
        var bytes = new List<long>();
        for (int i = 0; i < 30; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            night.Battle.RunFrame();
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.True(night.Alive >= 300 && night.Logic.GetBeastTideCollectMgr().Count >= 500);
        bytes.Sort();
        Assert.Equal(0, bytes[bytes.Count / 2]);
    }
}
