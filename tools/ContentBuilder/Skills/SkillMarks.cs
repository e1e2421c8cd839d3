using System.Globalization;
using System.Text.RegularExpressions;
using BattleCore;
using ContentBuilder.Core;

namespace ContentBuilder.Skills;

/// <summary>Who stands beside a red circle is safe: it is as wide as what hits there, his own width included.</summary>
static partial class SkillMarks
{
    /// <summary>Half of a size, up to where the picture of a circle ends; what is blurred there; and how wide a body is.</summary>
    const double Shown = 0.47,
        Blurred = 0.21,
        Body = 0.4;

    public static void Check(Sources sources, string effects, string skills)
    {
        var circles = Circles(sources, effects);
        var faults = new List<ContentException>();
        foreach (string file in sources.Find(skills, "*.json"))
        {
            var source = new SkillSource(file, sources.Bytes(file));
            if (source.Faults.Count > 0)
                continue; // told where the skill is made
            // who has no circle of its own is announced by that of the skill
            double announced = source.Data.m_allElemEffect.Select(effect => Width(effect.m_effectInfo.m_prefabPath)).DefaultIfEmpty().Max();
            foreach (var area in source.Data.m_allElemShootPoint.Where(IsRound))
            {
                double shown = Width(area.m_effectInfo.m_prefabPath) is > 0 and var own ? own : announced,
                    radius = (double)area.m_shootTestParam.m_range.m_radiusOut;
                if (shown > 0 && shown * Shown + Blurred < radius + Body)
                    source.Fault(
                        area,
                        $"it hits {radius} steps around it, but its red circle is {shown} wide: {(radius + Body - Blurred) / Shown:0.0} would do"
                    );
            }
            faults.AddRange(source.Faults);
        }
        if (faults.Count > 0)
            throw new ContentFaults(faults);

        double Width(string effect) => circles.GetValueOrDefault(effect);
    }

    static bool IsRound(SkillElemShootPoint area) =>
        area.m_shootTestParam.m_type is SkillShootTestType.SHOOTTEST_RADIUS or SkillShootTestType.SHOOTTEST_RANGE;

    /// <summary>How wide the circle of each effect becomes.</summary>
    static Dictionary<string, double> Circles(Sources sources, string folder)
    {
        var circles = new Dictionary<string, double>();
        foreach (string file in sources.Find(folder, "*.txt"))
        {
            string effect = "";
            foreach (var (line, _) in TextLines.Read(sources.Lines(file)))
                if (line.StartsWith("effect ", StringComparison.Ordinal))
                    effect = line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1];
                else if (Circle().Match(line) is { Success: true } circle)
                    circles[effect] = circle
                        .Groups[1]
                        .Value.Split(',')
                        .Select(size => double.Parse(size, CultureInfo.InvariantCulture))
                        .Append(circles.GetValueOrDefault(effect))
                        .Max();
        }
        return circles;
    }

    [GeneratedRegex(@"^danger .*\bsize=(\S+)")]
    private static partial Regex Circle();
}
