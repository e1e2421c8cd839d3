using System.Collections.Concurrent;

namespace ContentBuilder.Sounds;

/// <summary>Long buffers are used again: fresh memory costs more time than the arithmetic done on it.</summary>
static class Buffers
{
    const long MostKept = 25_000_000;

    static readonly ConcurrentDictionary<int, ConcurrentBag<float[]>> s_free = [];
    static long s_kept;

    public static float[] Take(int length)
    {
        if (!s_free.GetOrAdd(length, _ => []).TryTake(out float[]? a))
            return new float[length];
        Array.Clear(a);
        return a;
    }

    /// <summary>Pieces differ in length: what is kept for those that have ended must not pile up.</summary>
    public static void Give(params float[][] all)
    {
        foreach (float[] a in all)
        {
            if (Interlocked.Add(ref s_kept, a.Length) > MostKept)
            {
                s_free.Clear();
                Interlocked.Exchange(ref s_kept, a.Length);
            }
            s_free.GetOrAdd(a.Length, _ => []).Add(a);
        }
    }
}
