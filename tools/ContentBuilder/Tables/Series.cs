using System.Data;
using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Tables;

/// <summary>
/// A line that stands for many rows: its first cell is "1..60", and {2*n*(n+9)/10} in the others is worked out for each n.
/// From 10 on results are whole numbers, smaller ones keep four digits.
/// </summary>
static partial class Series
{
    public static IEnumerable<Csv.Line> Expand(string file, Csv.Line line)
    {
        var range = Range().Match(line.Cells[0]);
        if (!range.Success)
            return [line];
        int from = int.Parse(range.Groups[1].Value),
            to = int.Parse(range.Groups[2].Value);
        if (to < from)
            throw new ContentException(file, line.Number, $"'{line.Cells[0]}' counts down");
        return Enumerable
            .Range(from, to - from + 1)
            .Select(n => new Csv.Line(
                line.Number,
                [$"{n}", .. line.Cells.Skip(1).Select(cell => Formula().Replace(cell, f => Work(f.Groups[1].Value, n)))]
            ));

        string Work(string formula, int n)
        {
            try
            {
                using var sheet = new DataTable { Locale = CultureInfo.InvariantCulture };
                decimal result = Convert.ToDecimal(sheet.Compute(Number().Replace(formula, $"{n}.0"), null), CultureInfo.InvariantCulture);
                return decimal.Round(result, Math.Abs(result) < 10 ? 4 : 0, MidpointRounding.AwayFromZero)
                    .ToString("0.####", CultureInfo.InvariantCulture);
            }
            catch (Exception e)
                when (e
                        is InvalidExpressionException
                            or FormatException
                            or OverflowException
                            or DivideByZeroException
                            or InvalidCastException
                )
            {
                throw new ContentException(file, line.Number, $"{{{formula}}} cannot be worked out");
            }
        }
    }

    [GeneratedRegex(@"^(\d+)\.\.(\d+)$")]
    private static partial Regex Range();

    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex Formula();

    [GeneratedRegex(@"\bn\b")]
    private static partial Regex Number();
}
