using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace ContentBuilder.Tests;

/// <summary>Who stands beside a red circle is safe: it is as wide as what hits there, his own width included.</summary>
public sealed partial class MarkTests
{
    /// <summary>Half of a size, up to where the picture of a circle ends.</summary>
    const double Shown = 0.47;
    const double Body = 0.4,
        Blurred = 0.21;

    [GeneratedRegex(@"^danger .*\bsize=(\S+)")]
    private static partial Regex Circle { get; }

    [Fact]
    public void CirclesOnTheFloorAreAsWideAsWhatHitsThere()
    {
        string root = BattleContent.Root();
        var circles = Circles(Path.Combine(root, "content/effects"));
        List<string> faults = [];
        int seen = 0;
        foreach (string file in Directory.GetFiles(Path.Combine(root, "content/skills"), "*.json"))
        {
            using var text = JsonDocument.Parse(
                File.ReadAllText(file),
                new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
            );
            var skill = text.RootElement.GetProperty("m_skillDispData");
            // who has no circle of its own is announced by that of the skill
            double announced = Of(skill, "m_allElemEffect").Max(effect => (double?)Width(effect)) ?? 0;
            foreach (var area in Of(skill, "m_allElemShootPoint"))
            {
                double own = Width(area),
                    shown = own > 0 ? own : announced;
                if (
                    shown == 0
                    || !area.TryGetProperty("m_shootTestParam", out var test)
                    || !test.TryGetProperty("m_range", out var range)
                    || !range.TryGetProperty("m_radiusOut", out var radius)
                )
                    continue;
                seen++;
                if (shown * Shown + Blurred < radius.GetDouble() + Body)
                    faults.Add($"{Path.GetFileName(file)}: {radius} is shown as {shown}");
            }
        }
        Assert.InRange(seen, 60, int.MaxValue);
        Assert.Empty(faults);

        double Width(JsonElement element) =>
            element.TryGetProperty("m_effectInfo", out var info) && info.TryGetProperty("m_prefabPath", out var path)
                ? circles.GetValueOrDefault(path.GetString()!)
                : 0;
    }

    static IEnumerable<JsonElement> Of(JsonElement skill, string kind) =>
        skill.TryGetProperty(kind, out var all) ? all.EnumerateArray() : [];

    /// <summary>How wide the circle of each effect becomes.</summary>
    static Dictionary<string, double> Circles(string folder)
    {
        var circles = new Dictionary<string, double>();
        foreach (string file in Directory.GetFiles(folder, "*.txt"))
        {
            string effect = "";
            foreach (string line in File.ReadLines(file))
                if (line.StartsWith("effect "))
                    effect = line.Split(' ')[1];
                else if (Circle.Match(line) is { Success: true } circle)
                    circles[effect] = circle
                        .Groups[1]
                        .Value.Split(',')
                        .Select(size => double.Parse(size, CultureInfo.InvariantCulture))
                        .Append(circles.GetValueOrDefault(effect))
                        .Max();
        }
        return circles;
    }
}
