using System.Buffers;

namespace ContentBuilder.Sounds;

/// <summary>
/// Where a voice is collected: stereo, as long as the piece. In a loop whatever rings past the end is added at the start.
/// </summary>
sealed class Track(int length, bool loop)
{
    public readonly float[] L = Buffers.Take(length),
        R = Buffers.Take(length);
    public readonly bool Loop = loop;

    public float[][] Both => [L, R];

    public void Add(ReadOnlySpan<float> x, double time, double left, double right)
    {
        int n = L.Length,
            p = (int)Math.Round(time * Dsp.Rate);
        if (Loop)
            p = (p % n + n) % n;
        if (p < 0)
        {
            x = x[Math.Min(x.Length, -p)..];
            p = 0;
        }
        while (x.Length > 0 && p < n)
        {
            int count = Math.Min(x.Length, n - p);
            Dsp.Add(L.AsSpan(p, count), x[..count], (float)left);
            Dsp.Add(R.AsSpan(p, count), x[..count], (float)right);
            x = x[count..];
            p = Loop ? 0 : n;
        }
    }

    /// <param name="pan">-1 left, 1 right; equal power in between.</param>
    public void AddAt(double pan, ReadOnlySpan<float> x, double time, double gain)
    {
        double a = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        Add(x, time, gain * Math.Cos(a) * 1.414, gain * Math.Sin(a) * 1.414);
    }

    /// <summary>Cleared memory that <see cref="Each"/> gives back: fresh pages take a third of the time.</summary>
    public static ArraySegment<float> Borrow(int length)
    {
        float[] a = ArrayPool<float>.Shared.Rent(length);
        Array.Clear(a, 0, length);
        return new(a, 0, length);
    }

    /// <summary>Makes many sounds side by side but adds them in order, so that every build gives the same bytes.</summary>
    public static void Each<T>(IReadOnlyList<T> items, Func<T, int, ArraySegment<float>> make, Action<T, ArraySegment<float>> add)
    {
        var made = new ArraySegment<float>[32];
        for (int from = 0; from < items.Count; from += made.Length)
        {
            int n = Math.Min(made.Length, items.Count - from),
                first = from;
            Parallel.For(0, n, i => made[i] = make(items[first + i], first + i));
            for (int i = 0; i < n; i++)
            {
                add(items[from + i], made[i]);
                ArrayPool<float>.Shared.Return(made[i].Array!);
            }
        }
    }
}
