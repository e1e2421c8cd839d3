using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>Low cut, gentle compression, loudness, limiter.</summary>
static class Master
{
    static readonly double s_ceiling = Dsp.Amp(-2.2);

    /// <param name="target">LUFS: of the whole for music, of the loudest 100 ms for effects.</param>
    public static void Finish(float[][] x, bool loop, double target, bool music)
    {
        double Missing() => target - (music ? Loudness.OfMusic(x, loop) : Loudness.OfEffect(x));
        Dsp.Filter(x, loop, music ? [Biquad.High(32), Biquad.HighShelf(5500, 3)] : [Biquad.High(40)]);
        Dsp.Gain(x, Missing());
        if (music)
        {
            Compress(x, loop);
            Dsp.Gain(x, Missing());
        }
        for (int turn = 0; turn < 3; turn++) // the limiter takes loudness away, some of it is given back
        {
            Limit(x, loop);
            if (turn == 2)
                return;
            double missing = Missing();
            if (Math.Abs(missing) < .1)
                return;
            Dsp.Gain(x, Math.Clamp(missing, -3, 1.5));
        }
    }

    /// <summary>2:1 above -15 dB, soft knee, slow: evens out sections without pumping.</summary>
    static void Compress(float[][] x, bool loop)
    {
        const double threshold = -15;
        double fast = 1 - Math.Exp(-1 / (.012 * Dsp.Rate)),
            up = 1 - Math.Exp(-16 / (.018 * Dsp.Rate)),
            down = 1 - Math.Exp(-16 / (.22 * Dsp.Rate));
        var high = new Biquad.Pair(Biquad.High(110));
        double energy = 0,
            db = 0,
            factor = 1,
            wanted = 1;
        int n = x[0].Length;
        for (int j = loop ? -2 * Dsp.Rate : 0; j < n; j++)
        {
            int i = j < 0 ? (j % n + n) % n : j;
            var v = high.Next(Vector128.Create(x[0][i], (double)x[1][i]));
            energy += fast * (Vector128.Dot(v, v) - energy);
            if ((j & 15) == 0)
            {
                double over = 10 * Math.Log10(energy + 1e-9) - threshold,
                    cut =
                        -.5
                        * (
                            over switch
                            {
                                < -4 => 0,
                                > 4 => over,
                                _ => (over + 4) * (over + 4) / 16,
                            }
                        );
                db += (cut - db) * (cut < db ? up : down);
                wanted = Dsp.Amp(db);
            }
            factor += (wanted - factor) * .08;
            if (j < 0)
                continue;
            x[0][i] *= (float)factor;
            x[1][i] *= (float)factor;
        }
    }

    /// <summary>
    /// Looks 2.5 ms ahead, so no peak is cut: the gain is lowered before it. Peaks between samples are estimated as well.
    /// </summary>
    static void Limit(float[][] x, bool loop)
    {
        const int ahead = 120;
        int n = x[0].Length;
        float[] need = Buffers.Take(n);
        if (!Need(x, loop, need))
        {
            Buffers.Give(need);
            return;
        }
        float[] least = Buffers.Take(n),
            smooth = Buffers.Take(n);
        Least(need, least, loop, ahead);

        // release, then an average over the window: smooth and never too late
        double release = 1 - Math.Exp(-1 / (.07 * Dsp.Rate)),
            g = 1;
        for (int j = loop ? -Dsp.Rate : 0; j < n; j++)
        {
            int i = j < 0 ? (j % n + n) % n : j;
            g = least[i] < g ? least[i] : g + (least[i] - g) * release;
            if (j >= 0)
                smooth[i] = (float)g;
        }
        float At(int i) => loop ? smooth[(i % n + n) % n] : smooth[Math.Clamp(i, 0, n - 1)];
        double sum = 0;
        for (int i = -ahead; i <= ahead; i++)
            sum += At(i);
        for (int i = 0; i < n; i++)
        {
            float v = (float)(sum / (2 * ahead + 1));
            x[0][i] *= v;
            x[1][i] *= v;
            sum += At(i + ahead + 1) - At(i - ahead);
        }
        Buffers.Give(need, least, smooth);
    }

    /// <summary>The gain that each sample can stand. False when none has to be lowered.</summary>
    static bool Need(float[][] x, bool loop, float[] need)
    {
        int n = need.Length;
        bool any = false;
        int Near(int i)
        {
            if (i >= 0 && i < n)
                return i;
            if (loop)
                return (i + n) % n;
            if (i < 0)
                return 0;
            return n - 1;
        }
        for (int i = 0; i < n; i++)
        {
            double peak = 0;
            foreach (float[] c in x)
            {
                double between = Math.Abs(.5625 * (c[i] + c[Near(i + 1)]) - .0625 * (c[Near(i - 1)] + c[Near(i + 2)])) * 1.02;
                peak = Math.Max(peak, Math.Max(Math.Abs(c[i]), between));
            }
            need[i] = (float)Math.Min(1, s_ceiling / (peak + 1e-9));
            any |= need[i] < 1;
        }
        return any;
    }

    /// <summary>The least value within the window around each sample.</summary>
    static void Least(float[] need, float[] least, bool loop, int window)
    {
        const int mask = 1023;
        int n = need.Length,
            head = 0,
            tail = 0;
        var queue = new int[mask + 1];
        float At(int i)
        {
            if (i >= 0 && i < n)
                return need[i];
            if (loop)
                return need[(i % n + n) % n];
            return 1;
        }
        for (int i = -window; i < n + window; i++)
        {
            while (tail > head && At(queue[(tail - 1) & mask]) >= At(i))
                tail--;
            queue[tail++ & mask] = i;
            int o = i - window;
            if (o < 0 || o >= n)
                continue;
            while (queue[head & mask] < o - window)
                head++;
            least[o] = At(queue[head & mask]);
        }
    }
}
