using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>
/// A room: a few early reflections, then eight delay lines that feed
/// each other, each with a diffuser inside, so that drums do not rattle.
/// </summary>
sealed class Room
{
    const int Lines = 8,
        LongMask = 4095,
        ShortMask = 1023;
    static readonly int[] s_length = [1181, 1433, 1801, 2153, 2539, 2887, 3251, 3613];
    static readonly int[] s_inner = [241, 311, 379, 443, 509, 587, 653, 719];
    static readonly int[] s_spread = [172, 229, 446, 613, 193, 277, 491, 557];
    static readonly (int at, float l, float r)[] s_early =
    [
        (521, .42f, .15f),
        (787, .12f, .40f),
        (1151, .33f, .10f),
        (1499, .09f, .31f),
        (2017, .22f, .18f),
        (2689, .15f, .21f),
    ];

    readonly float[] m_line = new float[Lines * (LongMask + 1)],
        m_inner = new float[Lines * (ShortMask + 1)], // sample by sample, all lines side by side, like m_line
        m_spread = new float[Lines * (ShortMask + 1)];
    readonly float[] m_before = new float[LongMask + 1];
    readonly Vector256<float> m_gain;
    Vector256<float> m_low;
    readonly float m_damp;
    readonly double m_late;
    Biquad m_cutL = Biquad.High(190),
        m_cutR = Biquad.High(190);

    // two lines breathe, else the room rings like metal
    readonly double m_slow2,
        m_slow5;
    (int whole, float part) m_moving2 = (s_length[2], 0),
        m_moving5 = (s_length[5], 0);
    int m_at;

    /// <param name="length">Samples of a loop: the lines breathe a whole number
    /// of times in it, or its ends would not meet. 0 for anything else.</param>
    Room(double seconds, int length)
    {
        double Whole(double hz) => 2 * Math.PI * (length == 0 ? hz / Dsp.Rate : Math.Round(hz * length / Dsp.Rate) / length);
        (m_slow2, m_slow5) = (Whole(.7), Whole(.58));
        for (int k = 0; k < Lines; k++)
            m_gain = m_gain.WithElement(k, (float)Math.Pow(10, -3.0 * (s_length[k] + s_inner[k]) / (Dsp.Rate * seconds)));
        m_damp = (float)(1 - Math.Exp(-2 * Math.PI * 4800 / Dsp.Rate));
        m_late = .55 / Math.Sqrt(seconds);
    }

    /// <summary>
    /// Adds the room's answer to what is sent into it. A loop runs its
    /// last seconds first: the tail of the end is there at the start.
    /// </summary>
    public static void Add(float[][] sound, float[][] send, double seconds, double wet, bool loop)
    {
        int n = sound[0].Length,
            before = loop ? Math.Min(n, (int)(seconds * 1.6 * Dsp.Rate)) : 0;
        var room = new Room(seconds, loop ? n : 0) { m_at = -before };
        float w = (float)wet;
        for (int i = n - before; i < n; i++)
            room.Next(send[0][i], send[1][i]);
        for (int i = 0; i < n; i++)
        {
            var (l, r) = room.Next(send[0][i], send[1][i]);
            sound[0][i] += l * w;
            sound[1][i] += r * w;
        }
    }

    (float l, float r) Next(float l, float r)
    {
        l = m_cutL.Next(l);
        r = m_cutR.Next(r);
        m_before[m_at & LongMask] = (l + r) * .5f;
        float earlyL = 0,
            earlyR = 0;
        foreach (var (at, a, b) in s_early)
        {
            float v = m_before[(m_at - at) & LongMask];
            earlyL += v * a;
            earlyR += v * b;
        }
        float late = m_before[(m_at - 900) & LongMask],
            left = late + l * .25f,
            right = late + r * .25f;
        for (int k = 0; k < 4; k++)
        {
            left = Diffuse(m_spread, k, s_spread[k], left, k < 2 ? .7f : .6f);
            right = Diffuse(m_spread, k + 4, s_spread[k + 4], right, k < 2 ? .7f : .6f);
        }
        if ((m_at & 31) == 0)
            Breathe();
        // the same diffuser as below, in all lines
        var old = Vector256.Create(Inner(0), Inner(1), Inner(2), Inner(3), Inner(4), Inner(5), Inner(6), Inner(7));
        var v8 = Vector256.Create(Read(0), Read(1), Read(2), Read(3), Read(4), Read(5), Read(6), Read(7)) + .55f * old;
        v8.CopyTo(m_inner, (m_at & ShortMask) * Lines);
        m_low += m_damp * (old - .55f * v8 - m_low) + Vector256.Create(1e-18f);
        var o = m_low * m_gain;
        float outL = o[0] - o[2] + o[4] - o[6],
            outR = o[1] - o[3] + o[5] - o[7];

        // every line hears all others: sums and differences of neighbours, then of pairs, then of halves
        o = Vector256.Shuffle(o, Vector256.Create(1, 0, 3, 2, 5, 4, 7, 6)) + o * Vector256.Create(1f, -1, 1, -1, 1, -1, 1, -1);
        o = Vector256.Shuffle(o, Vector256.Create(2, 3, 0, 1, 6, 7, 4, 5)) + o * Vector256.Create(1f, 1, -1, -1, 1, 1, -1, -1);
        o = Vector256.Shuffle(o, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3)) + o * Vector256.Create(1f, 1, 1, 1, -1, -1, -1, -1);
        o = o * .35355f + Vector256.Create(left, right, left, right, left, right, left, right);
        o.CopyTo(m_line, (m_at & LongMask) * Lines);
        m_at++;
        return ((float)(earlyL * .45 + outL * m_late), (float)(earlyR * .45 + outR * m_late));
    }

    float Inner(int k) => m_inner[((m_at - s_inner[k]) & ShortMask) * Lines + k];

    float Diffuse(float[] lines, int k, int delay, float x, float g)
    {
        int from = k * (ShortMask + 1);
        float y = lines[from + ((m_at - delay) & ShortMask)],
            v = x + g * y;
        lines[from + (m_at & ShortMask)] = v;
        return y - g * v;
    }

    float Read(int k)
    {
        if (k is not (2 or 5))
            return Line(s_length[k]);
        var (whole, part) = k == 2 ? m_moving2 : m_moving5;
        return Line(whole) * (1 - part) + Line(whole + 1) * part;

        float Line(int delay) => m_line[((m_at - delay) & LongMask) * Lines + k];
    }

    void Breathe()
    {
        static (int, float) Split(double delay) => ((int)delay, (float)(delay - (int)delay));
        m_moving2 = Split(s_length[2] + 8 * Math.Sin(m_slow2 * m_at));
        m_moving5 = Split(s_length[5] + 8 * Math.Cos(m_slow5 * m_at));
    }
}
