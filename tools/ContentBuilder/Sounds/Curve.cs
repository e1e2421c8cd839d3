using System.Globalization;

namespace ContentBuilder.Sounds;

/// <summary>A value that moves: "220", "900>80", "0>5@20>1" (reached after 20 % of the time).</summary>
sealed class Curve
{
    readonly (double at, double value)[] m_points;
    readonly bool m_byRatio;

    /// <param name="byRatio">Frequencies move by ratio, places by difference.</param>
    public Curve(string text, bool byRatio)
    {
        m_byRatio = byRatio;
        string[] parts = text.Split('>');
        m_points = new (double, double)[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            string[] a = parts[i].Split('@');
            double at =
                a.Length > 1 ? double.Parse(a[1], CultureInfo.InvariantCulture) / 100
                : parts.Length == 1 ? 0
                : i / (parts.Length - 1.0);
            m_points[i] = (at, double.Parse(a[0], CultureInfo.InvariantCulture));
        }
    }

    public double this[double t]
    {
        get
        {
            int i = 0;
            while (i + 1 < m_points.Length && m_points[i + 1].at <= t)
                i++;
            var from = m_points[i];
            if (i + 1 >= m_points.Length || t <= from.at)
                return from.value;
            var to = m_points[i + 1];
            double u = (t - from.at) / (to.at - from.at);
            return m_byRatio ? from.value * Math.Pow(to.value / from.value, u) : Dsp.Mix(from.value, to.value, u);
        }
    }
}
