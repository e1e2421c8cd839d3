using System.Data;
using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Tables;

/// <summary>
/// A line that stands for many rows: its first cell is "1..60", and {2*n*(n+9)/10} in the others is worked out for each n.
/// Where a column takes whole numbers only, results are rounded; elsewhere from 10 on, and smaller ones keep four digits.
/// </summary>
static partial class Series
{
    /// <param name="isWhole">Whether a column, and in it the number at that place, has no fractions. Whoever looks for ids need not know.</param>
    public static IEnumerable<Csv.Line> Expand(string file, Csv.Line line, Func<int, int, bool>? isWhole = null)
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
            .Select(n => new Csv.Line(line.Number, [$"{n}", .. line.Cells.Skip(1).Select((cell, i) => Fill(cell, i + 1, n))]));

        string Fill(string cell, int column, int n)
        {
            int place = 0;
            return FormulaOrGap()
                .Replace(cell, found =>
                {
                    if (found.Groups[1].Success)
                        return Work(found.Groups[1].Value, n, isWhole?.Invoke(column, place) == true);
                    place++;
                    return found.Value;
                });
        }

        string Work(string formula, int n, bool whole)
        {
            try
            {
                using var sheet = new DataTable { Locale = CultureInfo.InvariantCulture };
                decimal result = Convert.ToDecimal(sheet.Compute(Number().Replace(formula, $"{n}.0"), null), CultureInfo.InvariantCulture);
                return decimal.Round(result, whole || Math.Abs(result) >= 10 ? 0 : 4, MidpointRounding.AwayFromZero)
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

    [GeneratedRegex(@"\{([^{}]+)\}| +")]
    private static partial Regex FormulaOrGap();

    [GeneratedRegex(@"\bn\b")]
    private static partial Regex Number();
}
