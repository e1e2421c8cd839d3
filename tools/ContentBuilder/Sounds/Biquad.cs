using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>Second-order filter in the usual forms.</summary>
struct Biquad
{
    double m_b0,
        m_b1,
        m_b2,
        m_a1,
        m_a2,
        m_x1,
        m_x2,
        m_y1,
        m_y2;

    static (double cos, double alpha) At(double hz, double q)
    {
        double w = 2 * Math.PI * Math.Clamp(hz, 5, Dsp.Rate * .47) / Dsp.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }

    static Biquad Of(double b0, double b1, double b2, double a0, double a1, double a2) =>
        new()
        {
            m_b0 = b0 / a0,
            m_b1 = b1 / a0,
            m_b2 = b2 / a0,
            m_a1 = a1 / a0,
            m_a2 = a2 / a0,
        };

    public static Biquad Low(double hz, double q = .707)
    {
        var (c, a) = At(hz, q);
        return Of((1 - c) / 2, 1 - c, (1 - c) / 2, 1 + a, -2 * c, 1 - a);
    }

    public static Biquad High(double hz, double q = .707)
    {
        var (c, a) = At(hz, q);
        return Of((1 + c) / 2, -1 - c, (1 + c) / 2, 1 + a, -2 * c, 1 - a);
    }

    public static Biquad Band(double hz, double q)
    {
        var (c, a) = At(hz, q);
        return Of(a, 0, -a, 1 + a, -2 * c, 1 - a);
    }

    public static Biquad Peak(double hz, double q, double db)
    {
        var (c, a) = At(hz, q);
        double g = Math.Pow(10, db / 40);
        return Of(1 + a * g, -2 * c, 1 - a * g, 1 + a / g, -2 * c, 1 - a / g);
    }

    public static Biquad HighShelf(double hz, double db)
    {
        var (c, a) = At(hz, .707);
        double g = Math.Pow(10, db / 40),
            r = 2 * Math.Sqrt(g) * a;
        return Of(
            g * (g + 1 + (g - 1) * c + r),
            -2 * g * (g - 1 + (g + 1) * c),
            g * (g + 1 + (g - 1) * c - r),
            g + 1 - (g - 1) * c + r,
            2 * (g - 1 - (g + 1) * c),
            g + 1 - (g - 1) * c - r
        );
    }

    public double Next(double x)
    {
        double y = m_b0 * x + m_b1 * m_x1 + m_b2 * m_x2 - m_a1 * m_y1 - m_a2 * m_y2 + 1e-18;
        m_x2 = m_x1;
        m_x1 = x;
        m_y2 = m_y1;
        m_y1 = y;
        return y;
    }

    public float Next(float x) => (float)Next((double)x);

    /// <summary>The same filter for both sides at once: they share its steps, which wait for each other.</summary>
    public struct Pair(Biquad one)
    {
        Vector128<double> m_x1,
            m_x2,
            m_y1,
            m_y2;

        public Vector128<double> Next(Vector128<double> x)
        {
            var y = one.m_b0 * x + one.m_b1 * m_x1 + one.m_b2 * m_x2 - one.m_a1 * m_y1 - one.m_a2 * m_y2 + Vector128.Create(1e-18);
            m_x2 = m_x1;
            m_x1 = x;
            m_y2 = m_y1;
            m_y1 = y;
            return y;
        }
    }
}

/// <summary>Filter whose corner may move with every sample, for sweeps and breath.</summary>
struct Sweep
{
    double m_z1,
        m_z2,
        m_k,
        m_a1,
        m_a2,
        m_a3;

    public double Low,
        Band,
        High;

    public void Set(double hz, double q)
    {
        double g = Math.Tan(Math.PI * Math.Clamp(hz, 10, Dsp.Rate * .45) / Dsp.Rate);
        m_k = 1 / q;
        m_a1 = 1 / (1 + g * (g + m_k));
        m_a2 = g * m_a1;
        m_a3 = g * m_a2;
    }

    public void Next(double x)
    {
        double v3 = x - m_z2,
            v1 = m_a1 * m_z1 + m_a2 * v3,
            v2 = m_z2 + m_a2 * m_z1 + m_a3 * v3;
        m_z1 = 2 * v1 - m_z1 + 1e-18;
        m_z2 = 2 * v2 - m_z2;
        Low = v2;
        Band = v1 * m_k; // peaks at 1
        High = x - m_k * v1 - v2;
    }
}
