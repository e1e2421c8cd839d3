namespace ContentBuilder.Sounds;

/// <summary>Which frequencies a sound has, and when.</summary>
static class Spectrum
{
    /// <summary>The power of each frequency around a sample; both sides together. Left is the real part, right the imaginary one.</summary>
    public static double[] At(float[][] x, int middle, int size)
    {
        var (re, im) = (new double[size], new double[size]);
        for (int i = 0; i < size; i++)
        {
            int p = middle - size / 2 + i;
            if (p < 0 || p >= x[0].Length)
                continue;
            double window = .5 - .5 * Math.Cos(2 * Math.PI * i / size);
            (re[i], im[i]) = (x[0][p] * window, x[^1][p] * window);
        }
        Transform(re, im);
        var power = new double[size / 2];
        for (int k = 1; k < power.Length; k++)
            power[k] = (re[k] * re[k] + im[k] * im[k] + re[^k] * re[^k] + im[^k] * im[^k]) / 2;
        return power;
    }

    /// <summary>Decibels of each octave under the whole, from 31 Hz on.</summary>
    public static double[] Octaves(float[][] x)
    {
        const int size = 8192;
        var octaves = new double[9];
        for (int at = size / 2; at < x[0].Length + size / 2; at += size)
        {
            double[] power = At(x, at, size);
            for (int k = 6; k < power.Length; k++)
            {
                int octave = (int)Math.Log2(k * (double)Dsp.Rate / size / 31.25);
                if (octave < octaves.Length)
                    octaves[octave] += power[k];
            }
        }
        double all = octaves.Sum() + 1e-12;
        return [.. octaves.Select(v => 10 * Math.Log10(v / all + 1e-9))];
    }

    static void Transform(double[] re, double[] im)
    {
        int n = re.Length;
        for (int i = 1, j = 0; i < n; i++)
        {
            int bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j |= bit;
            if (i >= j)
                continue;
            (re[i], re[j]) = (re[j], re[i]);
            (im[i], im[j]) = (im[j], im[i]);
        }
        for (int length = 2; length <= n; length <<= 1)
        for (int k = 0; k < length / 2; k++)
        {
            var (sin, cos) = Math.SinCos(-2 * Math.PI * k / length);
            for (int p = k, q = k + length / 2; q < n; p += length, q += length)
            {
                double r = re[q] * cos - im[q] * sin,
                    s = re[q] * sin + im[q] * cos;
                (re[q], re[p]) = (re[p] - r, re[p] + r);
                (im[q], im[p]) = (im[p] - s, im[p] + s);
            }
        }
    }
}
