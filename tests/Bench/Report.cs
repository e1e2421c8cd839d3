using System.Globalization;

namespace Bench;

/// <summary>
/// A table of rows, which are noted as figures, too. A row with a reference, measured in the same run, says how many times as much it
/// takes. An indented row belongs to the one before it.
/// </summary>
sealed class Report
{
    readonly List<(string Name, string Value, string Ratio)> rows = [];
    string m_head = "";

    /// <param name="isMuch">More is better; else less is.</param>
    public void Row(string name, double value, string unit, double? reference = null, bool isMuch = false)
    {
        rows.Add((name, $"{Number(value)} {unit}", reference is > 0 and var against ? $"{Number(value / against)} x" : ""));
        if (name[0] == ' ')
            name = $"{m_head},{name[1..]}";
        else
            m_head = name;
        Figures.Note(name, value, unit, isMuch);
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
