using System.Diagnostics;
using System.Globalization;

namespace BattleRun;

/// <summary>Fights each stage twice: whether all states are equal, how long a frame takes, and what it allocates.</summary>
public static class Steadiness
{
    public sealed record Stage(
        int Chapter,
        int Difficulty,
        int Number,
        int Frames,
        int EqualFrames,
        double Milliseconds,
        double WorstMilliseconds,
        double BytesAFrame,
        double QuietFrames
    )
    {
        public bool Repeats => EqualFrames == Frames;

        public override string ToString() =>
            string.Create(
                CultureInfo.InvariantCulture,
                $"{Chapter, 2}-{Number} {(Difficulty switch { 1 => "normal", 2 => "elite", _ => "hell" }), -8}{Frames, 6} "
                    + $"frames {(Repeats ? "equal" : $"differ after {EqualFrames}"), -20}{Milliseconds, 7:0.000} ms, "
                    + $"worst {WorstMilliseconds, 6:0.0}{BytesAFrame, 8:0} bytes, none in {100 * QuietFrames:0} %"
            );
    }

    public static IEnumerable<Stage> Of(int chapter, int difficulty, int last = int.MaxValue)
    {
        for (int stage = 1; stage <= Math.Min(last, Verdict.Stages(chapter, difficulty)); stage++)
        {
            var first = Fight(chapter, difficulty, stage);
            var second = Fight(chapter, difficulty, stage);
            int equal = first.States.Zip(second.States).TakeWhile(pair => pair.First == pair.Second).Count();
            yield return new(
                chapter,
                difficulty,
                stage,
                Math.Max(first.States.Count, second.States.Count),
                equal,
                second.Time.Average(),
                second.Time.Max(),
                second.Bytes.Average(),
                second.Bytes.Count(bytes => bytes == 0) / (double)second.Bytes.Count
            );
        }
    }

    static (List<ulong> States, List<double> Time, List<long> Bytes) Fight(int chapter, int difficulty, int stage)
    {
        var states = new List<ulong>(1 << 15);
        var time = new List<double>(1 << 15);
        var bytes = new List<long>(1 << 15);
        var began = 0L;
        var held = 0L;
        Verdict.Fight(chapter, difficulty, seed: 1, reaction: 9, null, stage, battle =>
        {
            (began, held) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            battle.RunFrame();
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - held);
            time.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            states.Add(battle.Hash);
        });
        return (states, time, bytes);
    }
}
