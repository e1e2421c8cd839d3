using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>How loud a sound is to the ear, in LUFS (ITU-R BS.1770: weighting, blocks of 400 ms, two gates).</summary>
static class Loudness
{
    /// <summary>For music: the mean over everything that is not nearly silent.</summary>
    public static double OfMusic(float[][] sound, bool loop = false)
    {
        double[] blocks = [.. Blocks(sound, loop).Where(v => v > -70).Select(v => Math.Pow(10, (v + .691) / 10))];
        if (blocks.Length == 0)
            return -70;
        double gate = blocks.Average() * .1;
        return Lufs(blocks.Where(v => v > gate).DefaultIfEmpty(1e-12).Average());
    }

    /// <summary>
    /// For effects: the loudest 100 ms, as the ear sums about so
    /// long. With 400 ms short clicks would come out far too loud.
    /// </summary>
    public static double OfEffect(float[][] sound)
    {
        const int step = Dsp.Rate / 40;
        float[] left = sound[0],
            right = sound[^1];
        var energy = new double[left.Length / step + 5];
        var shelf = new Biquad.Pair(Biquad.HighShelf(1500, 4));
        var low = new Biquad.Pair(Biquad.High(60, .6));
        for (int from = 0; from < left.Length; from += step)
        {
            var sum = Vector128<double>.Zero;
            for (int i = from; i < Math.Min(from + step, left.Length); i++)
            {
                var v = low.Next(shelf.Next(Vector128.Create(left[i], (double)right[i])));
                sum += v * v;
            }
            energy[from / step] = Together(sum, sound) / step;
        }
        double best = 0;
        for (int i = 0; i + 3 < energy.Length; i++)
            best = Math.Max(best, (energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3]) / 4);
        return Lufs(best);
    }

    /// <summary>A sound of one side went through the filters twice.</summary>
    static double Together(Vector128<double> sides, float[][] sound) => sound.Length == 1 ? sides[0] : sides[0] + sides[1];

    static double Lufs(double energy) => -.691 + 10 * Math.Log10(Math.Max(energy, 1e-12));

    static IEnumerable<double> Blocks(float[][] sound, bool loop)
    {
        double[] e = Steps(sound, loop, loop ? 0 : .4);
        double At(int i) => e[Math.Min(i, e.Length - 1)];
        return Enumerable.Range(0, Math.Max(1, e.Length - 3)).Select(i => Lufs((At(i) + At(i + 1) + At(i + 2) + At(i + 3)) / 4));
    }

    /// <summary>Weighted mean square of each 100 ms, all sides together. A loop starts in the filter state of its end.</summary>
    static double[] Steps(float[][] sound, bool loop, double pad)
    {
        const int step = Dsp.Rate / 10;
        float[] left = sound[0],
            right = sound[^1];
        int n = left.Length;
        var energy = new double[(int)Math.Ceiling((n + pad * Dsp.Rate) / step)];

        // the two filters of the standard, for 48 kHz
        const double b10 = 1.53512485958697,
            b11 = -2.69169618940638,
            b12 = 1.19839281085285;
        const double a11 = -1.69065929318241,
            a12 = .73248077421585,
            a21 = -1.99004745483398,
            a22 = .99007225036621;
        var still = Vector128.Create(1e-18);
        Vector128<double> x1 = default,
            x2 = default,
            y1 = default,
            y2 = default,
            z1 = default,
            z2 = default;
        var sum = Vector128<double>.Zero;
        for (int i = loop ? -Dsp.Rate / 2 : 0; i < n; i++)
        {
            int at = i < 0 ? (i % n + n) % n : i;
            var v = Vector128.Create(left[at], (double)right[at]);
            var y = b10 * v + b11 * x1 + b12 * x2 - a11 * y1 - a12 * y2;
            var z = y - 2 * y1 + y2 - a21 * z1 - a22 * z2 + still;
            x2 = x1;
            x1 = v;
            y2 = y1;
            y1 = y;
            z2 = z1;
            z1 = z;
            if (i < 0)
                continue;
            sum += z * z;
            if ((i + 1) % step != 0 && i + 1 != n)
                continue;
            energy[i / step] = Together(sum, sound) / step;
            sum = default;
        }
        return energy;
    }
}
