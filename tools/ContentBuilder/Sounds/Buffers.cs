using System.Collections.Concurrent;

namespace ContentBuilder.Sounds;

/// <summary>Long buffers are used again: fresh memory costs more time than the arithmetic done on it.</summary>
static class Buffers
{
    static readonly ConcurrentDictionary<int, ConcurrentBag<float[]>> s_free = [];

    public static float[] Take(int length)
    {
        if (!s_free.GetOrAdd(length, _ => []).TryTake(out float[]? a)) return new float[length];
        Array.Clear(a);
        return a;
    }

    public static void Give(params float[][] all)
    {
        foreach (float[] a in all) s_free.GetOrAdd(a.Length, _ => []).Add(a);
    }
}
