using System.Globalization;

namespace GameLogic;

/// <summary>How much a figure gives way over the time of a hit: pairs of time and amount.</summary>
public sealed class HitScaleCurve
{
    readonly (float Time, float Value)[] m_keys;

    HitScaleCurve((float, float)[] keys) => m_keys = keys;

    /// <summary>null when the text holds no curve.</summary>
    public static HitScaleCurve? Read(string? text)
    {
        var numbers = new List<float>();
        foreach (var word in (text ?? "").Split([' ', '\n', '\r', '\t', ','], StringSplitOptions.RemoveEmptyEntries))
            if (float.TryParse(word, CultureInfo.InvariantCulture, out float number))
                numbers.Add(number);
        return numbers.Count < 2 ? null : new([.. numbers.Chunk(2).Where(pair => pair.Length == 2).Select(pair => (pair[0], pair[1]))]);
    }

    public float At(float time)
    {
        if (time <= m_keys[0].Time)
            return m_keys[0].Value;
        for (int i = 1; i < m_keys.Length; i++)
        {
            var (from, to) = (m_keys[i - 1], m_keys[i]);
            if (time < to.Time)
                return from.Value + (to.Value - from.Value) * (time - from.Time) / (to.Time - from.Time);
        }
        return m_keys[^1].Value;
    }
}

/// <summary>Each curve is read once; a missing one is not looked for again.</summary>
public sealed class HitScaleCurveMgr : Singleton<HitScaleCurveMgr>
{
    readonly Dictionary<string, HitScaleCurve?> m_cacheCurveData = [];

    public HitScaleCurve? GerHitScaleCurveData(string path)
    {
        if (!m_cacheCurveData.TryGetValue(path, out var curve))
            m_cacheCurveData.Add(path, curve = HitScaleCurve.Read(DResources.LoadTextResource(path)));
        return curve;
    }
}
