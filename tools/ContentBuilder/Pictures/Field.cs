using System.Numerics;

namespace ContentBuilder.Pictures;

/// <summary>One number for each pixel: a mask, a height, a distance.</summary>
sealed class Field(int width, int height)
{
    const float Far = 1e8f;

    public int Width => width;
    public int Height => height;
    public float[] Values { get; } = new float[width * height];

    public ref float this[int i] => ref Values[i];

    /// <summary>Beyond the edge lies what lies at the edge.</summary>
    public float At(int x, int y) => Values[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];

    /// <summary>Between four pixels.</summary>
    public float At(float x, float y)
    {
        int left = (int)MathF.Floor(x),
            top = (int)MathF.Floor(y);
        float fx = x - left,
            fy = y - top;
        float upper = At(left, top) * (1 - fx) + At(left + 1, top) * fx;
        float lower = At(left, top + 1) * (1 - fx) + At(left + 1, top + 1) * fx;
        return upper * (1 - fy) + lower * fy;
    }

    /// <summary>Where a surface with these heights looks; not of length 1.</summary>
    public Vector3 Normal(int x, int y) => new((At(x - 1, y) - At(x + 1, y)) * 0.5f, (At(x, y - 1) - At(x, y + 1)) * 0.5f, 1);

    /// <summary>A bell-shaped blur, made of three running means in each direction.</summary>
    public Field Blur(float sigma)
    {
        if (sigma < 0.3f)
            return this;
        double variance = 12.0 * sigma * sigma;
        int small = (int)Math.Sqrt(variance / 3 + 1);
        if (small % 2 == 0)
            small--;
        int smallPasses = (int)Math.Round((variance - 3 * small * small - 12 * small - 9) / (-4.0 * small - 4));
        Field from = this,
            across = new(width, height),
            result = new(width, height);
        for (int pass = 0; pass < 3; pass++)
        {
            int reach = ((pass < smallPasses ? small : small + 2) - 1) / 2;
            float[] source = from.Values;
            Rows.Each(height, width, y => Mean(source, across.Values, y * width, reach));
            MeanDown(across.Values, result.Values, reach);
            from = result;
        }
        return result;
    }

    void Mean(float[] from, float[] to, int start, int reach)
    {
        float sum = 0,
            share = 1f / (2 * reach + 1);
        for (int i = -reach; i <= reach; i++)
            sum += from[start + Math.Clamp(i, 0, width - 1)];
        for (int x = 0; x < width; x++)
        {
            to[start + x] = sum * share;
            sum += from[start + Math.Min(x + reach + 1, width - 1)] - from[start + Math.Max(x - reach, 0)];
        }
    }

    /// <summary>All columns of a strip go down together, which the cache likes.</summary>
    void MeanDown(float[] from, float[] to, int reach)
    {
        const int strip = 64;
        float share = 1f / (2 * reach + 1);
        Rows.Each((width + strip - 1) / strip, strip * height, part =>
        {
            int left = part * strip,
                count = Math.Min(strip, width - left);
            Span<float> sums = stackalloc float[strip];
            for (int i = -reach; i <= reach; i++)
            {
                var row = from.AsSpan(Math.Clamp(i, 0, height - 1) * width + left, count);
                for (int x = 0; x < count; x++)
                    sums[x] += row[x];
            }
            for (int y = 0; y < height; y++)
            {
                var enters = from.AsSpan(Math.Min(y + reach + 1, height - 1) * width + left, count);
                var leaves = from.AsSpan(Math.Max(y - reach, 0) * width + left, count);
                var here = to.AsSpan(y * width + left, count);
                for (int x = 0; x < count; x++)
                {
                    here[x] = sums[x] * share;
                    sums[x] += enters[x] - leaves[x];
                }
            }
        });
    }

    /// <summary>How far each pixel of the shape (value from 0.5) lies from the nearest one outside, or the other way round.</summary>
    public Field Distance(bool inside)
    {
        var squares = new Field(width, height);
        for (int i = 0; i < Values.Length; i++)
            squares[i] = Values[i] >= 0.5f == inside ? Far : 0;
        Rows.Each(width, height, x => SquareDistances(squares.Values, x, width, height));
        Rows.Each(height, width, y => SquareDistances(squares.Values, y * width, 1, width));
        for (int i = 0; i < Values.Length; i++)
            squares[i] = MathF.Sqrt(squares[i]);
        return squares;
    }

    /// <summary>Distance to the outline in pixels, positive inside.</summary>
    public Field SignedDistance()
    {
        Field inner = Distance(true),
            outer = Distance(false);
        for (int i = 0; i < Values.Length; i++)
            inner[i] = inner[i] > 0 ? inner[i] - 0.5f : 0.5f - outer[i];
        return inner;
    }

    [ThreadStatic]
    static float[]? s_heights;

    [ThreadStatic]
    static int[]? s_feet;

    [ThreadStatic]
    static float[]? s_from;

    /// <summary>The lower envelope of one parabola for each pixel of a line gives all distances in one pass.</summary>
    static void SquareDistances(float[] values, int start, int step, int count)
    {
        if (s_heights is null || s_heights.Length < count + 1)
            (s_heights, s_feet, s_from) = (new float[count + 1], new int[count + 1], new float[count + 2]);
        float[] heights = s_heights,
            from = s_from!;
        int[] feet = s_feet!;
        for (int i = 0; i < count; i++)
            heights[i] = values[start + i * step];
        int last = 0;
        feet[0] = 0;
        (from[0], from[1]) = (float.NegativeInfinity, float.PositiveInfinity);
        for (int q = 1; q < count; q++)
        {
            float meet = Meet(feet[last], q);
            while (last > 0 && meet <= from[last])
                meet = Meet(feet[--last], q);
            if (meet > from[last])
                last++;
            feet[last] = q;
            from[last] = last == 0 ? float.NegativeInfinity : meet;
            from[last + 1] = float.PositiveInfinity;
        }
        for (int q = 0, k = 0; q < count; q++)
        {
            while (from[k + 1] < q)
                k++;
            float away = q - feet[k];
            values[start + q * step] = Math.Min(away * away + heights[feet[k]], Far);
        }

        float Meet(int p, int q) => (float)((heights[q] + (double)q * q - heights[p] - (double)p * p) / (2.0 * (q - p)));
    }
}
