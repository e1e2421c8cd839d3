using System.Globalization;

namespace Bench;

/// <summary>
/// A table of rows, which are noted as figures, too: each under its own name, behind that of the part it belongs to. A row with a
/// reference, measured in the same run, says how many times as much it takes.
/// </summary>
sealed class Report
{
    readonly List<(string Name, string Value, string Ratio)> rows = [];
    string m_part = "";

    /// <summary>The rows that follow belong to it.</summary>
    public void Part(string title)
    {
        rows.Add((title, "", ""));
        m_part = title;
    }

    /// <param name="isMuch">More is better; else less is.</param>
    public void Row(string name, double value, string unit, double? reference = null, bool isMuch = false)
    {
        rows.Add(
            (
                m_part == "" ? name : "  " + name,
                $"{Number(value)} {unit}",
                reference is > 0 and var against ? $"{Number(value / against)} x" : ""
            )
        );
        Figures.Note(m_part == "" ? name : $"{m_part}: {name}", value, unit, isMuch);
    }

    public void Print(Action<string> print)
    {
        var (name, value) = (rows.Max(r => r.Name.Length), rows.Max(r => r.Value.Length));
        foreach (var row in rows)
            print($"  {row.Name.PadRight(name)}  {row.Value.PadLeft(value)}  {row.Ratio.PadLeft(8)}".TrimEnd());
    }

    static string Number(double v) =>
        v.ToString(
            v switch
            {
                >= 100 or 0 => "0",
                >= 10 => "0.0",
                _ => "0.00",
            },
            CultureInfo.InvariantCulture
        );
}
