using System.Runtime.Intrinsics;

namespace ContentBuilder.Landscapes;

/// <summary>Random numbers that depend on the place alone.</summary>
static class Noise
{
    /// <summary>0 to 1.</summary>
    public static float Hash(int x, int y, int seed)
    {
        uint hash = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        hash = (hash ^ hash >> 13) * 1274126177u;
        return ((hash ^ hash >> 16) & 0xffffff) / 16777215f;
    }

    /// <summary>Smooth hills, -1 to 1.</summary>
    public static float Value(float x, float y, int seed = 0)
    {
        int left = (int)MathF.Floor(x),
            top = (int)MathF.Floor(y);
        float fx = Ease(x - left),
            fy = Ease(y - top);
        // the four corners at once: most of a landscape's time is spent here
        var hash = (
            Vector128.Create(left, left + 1, left, left + 1) * 374761393
            + Vector128.Create(top, top, top + 1, top + 1) * 668265263
            + Vector128.Create(seed * 1274126177)
        ).AsUInt32();
        hash = (hash ^ hash >>> 13) * 1274126177u;
        var corners = Vector128.ConvertToSingle(((hash ^ hash >>> 16) & Vector128.Create(0xffffffu)).AsInt32()) / 16777215f;
        float a = corners[0],
            b = corners[1],
            c = corners[2],
            d = corners[3];
        return (a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy) * 2 - 1;

        static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
    }

    /// <summary>The same at eight places.</summary>
    public static Vector256<float> Value(Vector256<float> x, Vector256<float> y, int seed) =>
        Value(x, y, Vector256.Create(seed * 1274126177));

    static Vector256<float> Value(Vector256<float> x, Vector256<float> y, Vector256<int> salt)
    {
        Vector256<float> left = Vector256.Floor(x),
            top = Vector256.Floor(y),
            fx = Ease(x - left),
            fy = Ease(y - top);
        var hash = Vector256.ConvertToInt32Native(left) * 374761393 + Vector256.ConvertToInt32Native(top) * 668265263 + salt;
        Vector256<float> a = Corner(hash),
            b = Corner(hash + Vector256.Create(374761393)),
            c = Corner(hash + Vector256.Create(668265263)),
            d = Corner(hash + Vector256.Create(374761393 + 668265263));
        return (a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy) * 2 - Vector256<float>.One;

        static Vector256<float> Ease(Vector256<float> t) => t * t * t * (t * (t * 6 - Vector256.Create(15f)) + Vector256.Create(10f));

        static Vector256<float> Corner(Vector256<int> place)
        {
            var hash = place.AsUInt32();
            hash = (hash ^ hash >>> 13) * 1274126177u;
            return Vector256.ConvertToSingle(((hash ^ hash >>> 16) & Vector256.Create(0xffffffu)).AsInt32()) / 16777215f;
        }
    }

    /// <summary>Hills upon hills, each layer turned and half as high; at most eight, which are made at once.</summary>
    public static float Hills(float x, float y, int layers, int seed = 0)
    {
        Span<float> xs = stackalloc float[Vector256<float>.Count],
            ys = stackalloc float[Vector256<float>.Count];
        for (int i = 0; i < layers; i++)
        {
            (xs[i], ys[i]) = (x, y);
            (x, y) = (x * 1.6f + y * 1.2f + 3.1f, y * 1.6f - x * 1.2f + 7.7f);
        }
        Values(xs, ys, seed);
        float sum = 0,
            height = 0.5f;
        for (int i = 0; i < layers; i++, height *= 0.5f)
            sum += height * xs[i];
        return sum;
    }

    /// <summary>Each place becomes its value; each has a seed of its own.</summary>
    static void Values(Span<float> xs, Span<float> ys, int seed) =>
        Value(Vector256.Create<float>(xs), Vector256.Create<float>(ys), (Vector256.Create(seed) + Vector256<int>.Indices) * 1274126177)
            .CopyTo(xs);

    public static Vector256<float> Hills(Vector256<float> x, Vector256<float> y, int layers, int seed)
    {
        var sum = Vector256<float>.Zero;
        float height = 0.5f;
        for (int i = 0; i < layers; i++, height *= 0.5f)
        {
            sum += height * Value(x, y, seed + i);
            (x, y) = (x * 1.6f + y * 1.2f + Vector256.Create(3.1f), y * 1.6f - x * 1.2f + Vector256.Create(7.7f));
        }
        return sum;
    }

    /// <summary>Sharp crests, 0 to 1, in at most eight layers.</summary>
    public static float Ridges(float x, float y, int layers, int seed = 0)
    {
        Span<float> xs = stackalloc float[Vector256<float>.Count],
            ys = stackalloc float[Vector256<float>.Count];
        for (int i = 0; i < layers; i++)
        {
            (xs[i], ys[i]) = (x, y);
            (x, y) = (x * 2.03f + 3.1f, y * 2.03f + 7.7f);
        }
        Values(xs, ys, seed);
        float sum = 0,
            height = 0.5f,
            weight = 1;
        for (int i = 0; i < layers; i++, height *= 0.5f)
        {
            float crest = 1 - MathF.Abs(xs[i]);
            crest *= crest;
            sum += height * crest * weight;
            weight = Math.Clamp(crest * 1.6f, 0, 1);
        }
        return sum;
    }

    public static Vector256<float> Ridges(Vector256<float> x, Vector256<float> y, int layers, int seed)
    {
        Vector256<float> sum = Vector256<float>.Zero,
            weight = Vector256<float>.One;
        float height = 0.5f;
        for (int i = 0; i < layers; i++, height *= 0.5f)
        {
            var crest = Vector256<float>.One - Vector256.Abs(Value(x, y, seed + i));
            crest *= crest;
            sum += height * crest * weight;
            weight = Vector256.Min(crest * 1.6f, Vector256<float>.One);
            (x, y) = (x * 2.03f + Vector256.Create(3.1f), y * 2.03f + Vector256.Create(7.7f));
        }
        return sum;
    }
}
