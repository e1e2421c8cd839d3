using System.Numerics;
using System.Runtime.Intrinsics;

namespace ContentBuilder.Pictures;

/// <summary>One number for each pixel: a mask, a height, a distance.</summary>
sealed class Field(int width, int height)
{
    const float Far = 1e4f;

    readonly float[] m_values = Scratch.Take(width * height);

    public int Width => width;
    public int Height => height;
    public Span<float> Values => m_values.AsSpan(0, width * height);

    /// <summary>Numbers made from the places of eight pixels of a row at once.</summary>
    /// <param name="where">Only there numbers are needed; everywhere if not given.</param>
    public static Field Of(int width, int height, Func<Vector256<float>, Vector256<float>, Vector256<float>> at, Field? where = null)
    {
        var field = new Field(width, height);
        Rows.Each(height, width, y =>
        {
            var row = field.Values.Slice(y * width, width);
            Span<float> eight = stackalloc float[Vector256<float>.Count];
            for (int x = 0; x < width; x += eight.Length)
            {
                int count = Math.Min(eight.Length, width - x);
                if (where != null && !where.Values.Slice(y * width + x, count).ContainsAnyExcept(0))
                    continue;
                at(Vector256.ConvertToSingle(Vector256.Create(x) + Vector256<int>.Indices), Vector256.Create((float)y)).CopyTo(eight);
                eight[..count].CopyTo(row[x..]);
            }
        });
        return field;
    }

    public ref float this[int i] => ref m_values[i];

    /// <summary>Beyond the edge lies what lies at the edge.</summary>
    public float At(int x, int y) => m_values[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];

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

    public Field Blur(float sigma)
    {
        if (Bell.IsIdle(sigma))
            return this;
        var soft = new Field(width, height);
        Values.CopyTo(soft.Values);
        new Bell(sigma).Blur<float>(soft.m_values, width, height);
        return soft;
    }

    /// <summary>How far each pixel of the shape (value from 0.5) lies from the nearest one outside; 0 outside.</summary>
    /// <param name="reach">Whatever is further away counts as so far.</param>
    public Field Inside(float reach = Far)
    {
        var distance = Away(reach);
        for (int i = 0; i < Values.Length; i++)
            if (Values[i] < 0.5f)
                distance[i] = 0;
        return distance;
    }

    /// <summary>Distance to the outline in pixels, positive inside.</summary>
    /// <param name="reach">Whatever is further away counts as so far.</param>
    public Field SignedDistance(float reach = Far)
    {
        var distance = Away(reach);
        for (int i = 0; i < Values.Length; i++)
            distance[i] = Values[i] >= 0.5f ? distance[i] - 0.5f : 0.5f - distance[i];
        return distance;
    }

    /// <summary>How far the nearest pixel on the other side of the outline is.</summary>
    Field Away(float reach)
    {
        var away = new Field(width, height);
        Values.CopyTo(away.Values);
        Lines.Down(away.m_values, width, height, Down);
        Rows.Each(height, width, y =>
            Across(Values.Slice(y * width, width), away.Values.Slice(y * width, width), MathF.Min(reach * reach, Far * Far))
        );
        return away;
    }

    /// <summary>The same within each column alone.</summary>
    static Span<Vector256<float>> Down(Span<Vector256<float>> shape, Span<Vector256<float>> away)
    {
        var one = Vector256<float>.One;
        var half = Vector256.Create(0.5f);
        var distance = Vector256.Create(Far);
        var was = Vector256.GreaterThanOrEqual(shape[0], half);
        for (int i = 0; i < shape.Length; i++)
        {
            var now = Vector256.GreaterThanOrEqual(shape[i], half);
            distance = Vector256.ConditionalSelect(now ^ was, one, Vector256.Min(distance + one, Vector256.Create(Far)));
            (away[i], was) = (distance, now);
        }
        distance = Vector256.Create(Far);
        for (int i = shape.Length - 1; i >= 0; i--)
        {
            var now = Vector256.GreaterThanOrEqual(shape[i], half);
            distance = Vector256.Min(Vector256.ConditionalSelect(now ^ was, one, distance + one), away[i]);
            (away[i], was) = (distance, now);
        }
        return away;
    }

    [ThreadStatic]
    static (int Foot, float Height, float From)[]? s_curves;

    /// <summary>
    /// The lower envelope of one parabola for each pixel gives all distances in one pass. Between two crossings of the outline
    /// nothing beyond them counts.
    /// </summary>
    static void Across(ReadOnlySpan<float> shape, Span<float> away, float furthest)
    {
        if (s_curves is null || s_curves.Length < shape.Length + 2)
            s_curves = new (int, float, float)[shape.Length + 2];
        var curves = s_curves;
        for (int start = 0, end; start < shape.Length; start = end)
        {
            bool inside = shape[start] >= 0.5f;
            for (end = start + 1; end < shape.Length && shape[end] >= 0.5f == inside; )
                end++;
            int count = 0;
            if (start > 0)
                Add(start - 1, 0);
            for (int x = start; x < end; x++)
                if (away[x] * away[x] < furthest)
                    Add(x, away[x] * away[x]);
            if (end < shape.Length)
                Add(end, 0);
            for (int x = start, k = 0; x < end; x++)
            {
                while (k + 1 < count && curves[k + 1].From < x)
                    k++;
                float aside = x - curves[k].Foot;
                away[x] = MathF.Sqrt(count == 0 ? furthest : MathF.Min(aside * aside + curves[k].Height, furthest));
            }

            void Add(int foot, float height)
            {
                float from = float.NegativeInfinity;
                for (; count > 0; count--)
                {
                    ref var last = ref curves[count - 1];
                    from = (float)(
                        (height + (double)foot * foot - last.Height - (double)last.Foot * last.Foot) / (2.0 * (foot - last.Foot))
                    );
                    if (from > last.From)
                        break;
                    from = float.NegativeInfinity;
                }
                curves[count++] = (foot, height, from);
            }
        }
    }
}
