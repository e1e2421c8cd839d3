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

    /// <summary>Hills upon hills, each layer turned and half as high.</summary>
    public static float Hills(float x, float y, int layers, int seed = 0)
    {
        float sum = 0,
            height = 0.5f;
        for (int i = 0; i < layers; i++, height *= 0.5f)
        {
            sum += height * Value(x, y, seed + i);
            (x, y) = (x * 1.6f + y * 1.2f + 3.1f, y * 1.6f - x * 1.2f + 7.7f);
        }
        return sum;
    }

    /// <summary>Sharp crests, 0 to 1.</summary>
    public static float Ridges(float x, float y, int layers, int seed = 0)
    {
        float sum = 0,
            height = 0.5f,
            weight = 1;
        for (int i = 0; i < layers; i++, height *= 0.5f)
        {
            float crest = 1 - MathF.Abs(Value(x, y, seed + i));
            crest *= crest;
            sum += height * crest * weight;
            weight = Math.Clamp(crest * 1.6f, 0, 1);
            (x, y) = (x * 2.03f + 3.1f, y * 2.03f + 7.7f);
        }
        return sum;
    }

    /// <summary>Balls scattered over a grid: height of the highest one here, and how its surface leans.</summary>
    /// <param name="size">How large the ball with this centre is; 0 for none.</param>
    public static float Balls<T>(float x, float y, float cell, float squash, int seed, T size, out float leanX, out float leanY)
        where T : struct, IBallSize
    {
        int column = (int)MathF.Floor(x / cell),
            row = (int)MathF.Floor(y / (cell * squash));
        float best = -1;
        leanX = leanY = 0;
        for (int j = row - 2; j <= row + 2; j++)
        for (int i = column - 2; i <= column + 2; i++)
        {
            float px = (i + 0.15f + 0.7f * Hash(i, j, seed)) * cell,
                dx = x - px;
            if (MathF.Abs(dx) > 1.4f * cell)
                continue; // out of the largest one's reach
            float py = (j + 0.15f + 0.7f * Hash(i, j, seed + 1)) * cell * squash,
                dy = (y - py) / (0.55f + 0.45f * squash);
            if (MathF.Abs(dy) > 1.4f * cell)
                continue;
            float radius = cell * (0.75f + 0.65f * Hash(i, j, seed + 2));
            float square = radius * radius - dx * dx - dy * dy;
            if (square <= 0)
                continue;
            float height = MathF.Sqrt(square) / cell;
            if (height <= best)
                continue;
            height *= size.At(px, py);
            if (height <= 0 || height <= best)
                continue;
            (best, leanX, leanY) = (height, dx / radius, dy / radius);
        }
        return best;
    }
}

interface IBallSize
{
    float At(float x, float y);
}
