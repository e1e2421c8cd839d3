using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>
/// What was measured, against what was written down last: figures.txt, with the speed of the machine that measured it. Some times
/// follow that speed, others wait for a clock or a disk: only what is worse both as measured and as if both machines were equally fast
/// counts as worse.
/// </summary>
static class Figures
{
    const double Slower = 1.2;
    const string Machine = "the machine itself",
        Much = "more is better";

    /// <summary>A count, such as memory, is the same on every machine.</summary>
    readonly record struct Figure(double Value, string Unit, bool IsMuch);

    static readonly SortedDictionary<string, Figure> s_now = new(StringComparer.Ordinal);

    /// <summary>Stands before the names of the figures that follow.</summary>
    public static string Group { get; set; } = "";

    /// <param name="isMuch">More is better; else less is.</param>
    public static void Note(string name, double value, string unit, bool isMuch = false) =>
        s_now[$"{Group}: {name}"] = new(value, unit, isMuch);

    static bool IsTime(Figure figure) => figure.IsMuch || figure.Unit.Split(' ')[0] is "s" or "ms" or "us" or "ns";

    /// <summary>Milliseconds for a fixed piece of work on one processor.</summary>
    static double SpeedOfMachine()
    {
        var numbers = new uint[1 << 16];
        return Clock.Time(
            () =>
            {
                uint seed = 1;
                for (int i = 0; i < numbers.Length; i++)
                    numbers[i] = seed = seed * 1664525 + 1013904223;
                Array.Sort(numbers);
            },
            25
        );
    }

    static SortedDictionary<string, Figure> Read(string file)
    {
        var all = new SortedDictionary<string, Figure>(StringComparer.Ordinal);
        if (File.Exists(file))
            foreach (string[] parts in File.ReadLines(file).Select(line => line.Split('\t')))
                all[parts[0]] = new(double.Parse(parts[1], CultureInfo.InvariantCulture), parts[2], parts[^1] == Much);
        return all;
    }

    /// <summary>Says what has become worse by more than a fifth.</summary>
    /// <param name="write">Writes the new figures down afterwards; those that were not measured stay.</param>
    public static void Compare(string file, bool write, Action<string> print)
    {
        var before = Read(file);
        Group = "";
        var machine = new Figure(SpeedOfMachine(), "ms", false);
        double slower = before.TryGetValue(Machine, out var old) ? machine.Value / old.Value : 1;
        int compared = 0;
        List<string> worse = [];
        foreach (var (name, now) in s_now)
        {
            if (!before.TryGetValue(name, out var then) || then.Value <= 0 || now.Value < 0)
                continue;
            compared++;
            double measured = now.IsMuch ? then.Value / Math.Max(now.Value, double.Epsilon) : now.Value / then.Value,
                times = IsTime(now) ? Math.Min(measured, measured / slower) : measured;
            if (times > Slower)
                worse.Add(
                    FormattableString.Invariant($"  {name}: {then.Value:0.##} -> {now.Value:0.##} {now.Unit}, {times:0.0} times as bad")
                );
        }
        print(
            compared == 0
                ? "\nnothing to compare with: ./bench write keeps these figures"
                : FormattableString.Invariant(
                    $"\n{worse.Count} of {compared} figures are worse by more than a fifth than the last ones written down; a machine {1 / slower:0.00} times as fast"
                )
        );
        worse.ForEach(print);
        if (!write)
            return;
        // all figures of a file belong to one speed
        foreach (var (name, then) in before.ToList())
            if (IsTime(then))
                before[name] = then with { Value = then.IsMuch ? then.Value / slower : then.Value * slower };
        foreach (var (name, now) in s_now)
            before[name] = now;
        before[Machine] = machine;
        File.WriteAllLines(
            file,
            before.Select(one =>
                FormattableString.Invariant($"{one.Key}\t{one.Value.Value:0.###}\t{one.Value.Unit}") + (one.Value.IsMuch ? $"\t{Much}" : "")
            )
        );
        print($"written to {Path.GetFileName(file)}");
    }
}
