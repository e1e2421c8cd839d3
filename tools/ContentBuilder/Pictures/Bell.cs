using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace ContentBuilder.Pictures;

/// <summary>A bell-shaped blur, made of three running means in each direction.</summary>
sealed class Bell
{
    readonly int[] m_reaches = new int[3];

    public Bell(float sigma)
    {
        double variance = 12.0 * sigma * sigma;
        int small = (int)Math.Sqrt(variance / 3 + 1);
        if (small % 2 == 0)
            small--;
        int smallPasses = (int)Math.Round((variance - 3 * small * small - 12 * small - 9) / (-4.0 * small - 4));
        for (int pass = 0; pass < 3; pass++)
            m_reaches[pass] = ((pass < smallPasses ? small : small + 2) - 1) / 2;
    }

    /// <summary>Nothing visible would change.</summary>
    public static bool IsIdle(float sigma) => sigma < 0.3f;

    /// <typeparam name="T">What a pixel is: a number, or a vector of its four.</typeparam>
    public void Blur<T>(float[] values, int width, int height)
        where T : struct
    {
        Lines.Across<T>(values, width, height, Means);
        Lines.Down(values, width * Unsafe.SizeOf<T>() / sizeof(float), height, Means);
    }

    Span<Vector256<float>> Means(Span<Vector256<float>> lines, Span<Vector256<float>> spare)
    {
        if (IsEmpty(lines))
            return lines;
        foreach (int reach in m_reaches)
        {
            Mean(lines, spare, reach);
            var next = lines;
            lines = spare;
            spare = next;
        }
        return lines;
    }

    static bool IsEmpty(Span<Vector256<float>> lines)
    {
        foreach (var values in lines)
            if (values != Vector256<float>.Zero)
                return false;
        return true;
    }

    /// <summary>Beyond the ends lies what lies at the ends.</summary>
    static void Mean(Span<Vector256<float>> from, Span<Vector256<float>> to, int reach)
    {
        int last = from.Length - 1;
        float share = 1f / (2 * reach + 1);
        var sum = from[0] * (reach + 1);
        for (int i = 1; i <= reach; i++)
            sum += from[Math.Min(i, last)];
        for (int i = 0; i <= last; i++)
        {
            to[i] = sum * share;
            sum += from[Math.Min(i + reach + 1, last)] - from[Math.Max(i - reach, 0)];
        }
    }
}
