using System.Numerics;
using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>Time, pitch and loudness in numbers.</summary>
static class Dsp
{
    public const int Rate = 48000;

    public static double Amp(double db) => Math.Pow(10, db / 20);

    public static double Hz(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    public static double Mix(double a, double b, double t) => a + (b - a) * t;

    public static double Smooth(double x)
    {
        x = Math.Clamp(x, 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>The factor per sample that makes a tone die by 60 dB in this time.</summary>
    public static double Decay(double seconds) => Math.Pow(10, -3 / (seconds * Rate));

    /// <summary>Multiplies both sides.</summary>
    public static void Gain(float[][] sound, double db)
    {
        float g = (float)Amp(db);
        foreach (float[] side in sound)
        {
            int i = 0;
            for (; i <= side.Length - Vector<float>.Count; i += Vector<float>.Count)
                (new Vector<float>(side, i) * g).CopyTo(side, i);
            for (; i < side.Length; i++)
                side[i] *= g;
        }
    }

    /// <summary>Adds a sound to another of the same length.</summary>
    public static void Add(Span<float> to, ReadOnlySpan<float> from, float gain)
    {
        int i = 0;
        for (; i <= to.Length - Vector<float>.Count; i += Vector<float>.Count)
            (new Vector<float>(to[i..]) + new Vector<float>(from[i..]) * gain).CopyTo(to[i..]);
        for (; i < to.Length; i++)
            to[i] += from[i] * gain;
    }

    /// <summary>
    /// Runs filters over both sides. For a loop the end is run first, so that the filters enter the start in
    /// the state in which they leave the end.
    /// </summary>
    public static void Filter(float[][] sound, bool loop, params Biquad[] chain)
    {
        var filters = chain.Select(filter => new Biquad.Pair(filter)).ToArray();
        float[] left = sound[0],
            right = sound[1];
        for (int i = loop ? -Math.Min(Rate, left.Length) : 0; i < left.Length; i++)
        {
            int at = i < 0 ? i + left.Length : i;
            var v = Vector128.Create(left[at], (double)right[at]);
            for (int k = 0; k < filters.Length; k++)
                v = filters[k].Next(v);
            if (i >= 0)
                (left[at], right[at]) = ((float)v[0], (float)v[1]);
        }
    }
}

/// <summary>Repeatable noise, -1..1.</summary>
struct Noise(uint seed)
{
    uint m_state = seed * 2654435761u + 0x9e3779b9u | 1u;

    public float Next()
    {
        m_state ^= m_state << 13;
        m_state ^= m_state >> 17;
        m_state ^= m_state << 5;
        return (int)m_state * (1f / 2147483648f);
    }

    public double Unit() => (Next() + 1) * .5;
}
