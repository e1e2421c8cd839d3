using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Landscapes.Noise;
using static ContentBuilder.Maps.Ground;

namespace ContentBuilder.Maps;

/// <summary>How the ground of a fight is laid. Each way says how far the nearest joint is, which stone this is, and its colour.</summary>
sealed class Paving
{
    readonly Vector3[] m_stones;
    readonly Vector3 m_inlay,
        m_road;

    public Paving(Vector3[] stones, Vector3 inlay, Vector3 road, string word, FigureLine line)
    {
        (m_stones, m_inlay, m_road) = (stones, inlay, road);
        Soft = word is "sand" or "sheets";
        (At, Straight) = word switch
        {
            "flags" => ((Func<float, float, (float, int, Vector3)>)Flag, false),
            "scales" => (Scale, false),
            "sand" => (Sand, false),
            "slabs" => (Slab, true),
            "terraces" => (Terrace, true),
            "sheets" => (Sheet, true),
            _ => throw line.Fault($"no ground is laid with '{word}'"),
        };
    }

    public Func<float, float, (float Joint, int Id, Vector3 Color)> At { get; }

    /// <summary>It does not crack.</summary>
    public bool Soft { get; }

    /// <summary>Its sides run straight; else they are ragged.</summary>
    public bool Straight { get; }

    (float Joint, int Id, Vector3 Color) Flag(float x, float y)
    {
        const float size = 1.25f;
        int column = (int)MathF.Floor(x / size),
            row = (int)MathF.Floor(y / size),
            id = 0;
        float nearest = 9,
            second = 9,
            middle = 0;
        for (int j = row - 1; j <= row + 1; j++)
        for (int i = column - 1; i <= column + 1; i++)
        {
            float at = (i + 0.15f + 0.7f * Hash(i, j, 3)) * size,
                dx = x - at,
                dy = y - (j + 0.15f + 0.7f * Hash(i, j, 4)) * size,
                distance = MathF.Sqrt(dx * dx + dy * dy);
            if (distance < nearest)
            {
                second = nearest;
                nearest = distance;
                id = i * 131 + j * 17;
                middle = at;
            }
            else if (distance < second)
                second = distance;
        }
        // where everybody walks the stones are worn bright
        return ((second - nearest) * 0.5f, id, Vector3.Lerp(Stone(id), m_road, 0.65f * Step(2.5f, 0.9f, MathF.Abs(middle))));
    }

    Vector3 Stone(int id)
    {
        float tone = Hash(id, 1, 0);
        return tone < 0.5f ? Vector3.Lerp(m_stones[0], m_stones[1], tone * 2) : Vector3.Lerp(m_stones[1], m_stones[2], tone * 2 - 1);
    }

    /// <summary>Laid slabs, a road along the middle and round platforms on it.</summary>
    (float Joint, int Id, Vector3 Color) Slab(float x, float y)
    {
        float center = MathF.Round(y / 12) * 12,
            radius = MathF.Sqrt(x * x + (y - center) * (y - center));
        if (radius < 3.75f && MathF.Abs(center) < 13)
            return Wedge(x, y - center, radius);
        float outside = MathF.Abs(center) < 13 ? radius - 3.75f : 9;
        float border = RoadHalf - MathF.Abs(x);
        if (border < 0)
        {
            var (joint, id) = Bond(x + 20, y + 40, 1.95f, 1.3f, 11);
            return (MathF.Min(joint, MathF.Min(-border, outside)), id, Stone(id));
        }
        if (border < 0.3f)
            return (MathF.Min(MathF.Min(border, 0.3f - border), outside), 7, Vector3.Lerp(m_inlay, m_stones[2], 0.5f));
        var (gap, slab) = Bond(x + 21.55f, y + 40, 1.55f, 1, 7);
        return (MathF.Min(MathF.Min(gap, border - 0.3f), outside), slab, Vector3.Lerp(m_road, m_stones[0], Hash(slab, 2, 0) * 0.7f));
    }

    (float Joint, int Id, Vector3 Color) Wedge(float x, float y, float radius)
    {
        float[] rings = [0, 1.35f, 2.35f, 3.3f, 3.75f];
        int ring = radius < rings[1] ? 0
            : radius < rings[2] ? 1
            : radius < rings[3] ? 2
            : 3,
            count = ring == 0 ? 1 : 8 * ring;
        float place = (MathF.Atan2(y, x) / MathF.Tau + 0.5f) * count + (ring == 1 ? 0.5f : 0),
            part = MathF.Tau * radius / count,
            along = (place - MathF.Floor(place)) * part;
        float joint = rings[ring + 1] - radius;
        if (ring > 0)
            joint = MathF.Min(joint, MathF.Min(radius - rings[ring], MathF.Min(along, part - along)));
        int id = (int)place % count + ring * 50;
        var color = Vector3.Lerp(m_stones[0], m_stones[1], Hash(id, 3, 0) * 0.8f);
        if (ring == 1)
            color = Vector3.Lerp(color, m_road, 0.55f);
        if (ring == 3)
            color = Vector3.Lerp(m_inlay, m_stones[2], 0.35f + 0.3f * Hash(id, 1, 0));
        return (joint, id, color);
    }

    /// <summary>A running bond with uneven widths and rounded corners.</summary>
    static (float Joint, int Id) Bond(float x, float y, float width, float height, int seed)
    {
        int row = (int)MathF.Floor(y / height);
        x += (row & 1) * width * 0.5f + Hash(row, 5, seed) * width * 0.3f;
        int column = (int)MathF.Floor(x / width);
        float Border(int c) => c * width + (Hash(c, row, seed) - 0.5f) * width * 0.34f;
        if (x < Border(column))
            column--;
        else if (x > Border(column + 1))
            column++;
        const float round = 0.1f;
        float dx = MathF.Min(x - Border(column), Border(column + 1) - x),
            dy = MathF.Min(y - row * height, height - (y - row * height));
        float joint =
            dx < round && dy < round ? round - MathF.Sqrt((round - dx) * (round - dx) + (round - dy) * (round - dy)) : MathF.Min(dx, dy);
        return (joint, column * 131 + row * 17);
    }

    /// <summary>Low steps, each with a lip of long stones; a strip of inlay runs along both sides.</summary>
    (float Joint, int Id, Vector3 Color) Terrace(float x, float y)
    {
        const float step = 6;
        int terrace = (int)MathF.Floor((y + 3) / step);
        float above = y + 3 - terrace * step,
            border = 4.72f - MathF.Abs(x);
        if (above < 0.24f)
            return (MathF.Min(above, 0.24f - above), terrace, m_stones[2] * 0.62f);
        if (above < 0.86f)
        {
            var (gap, lip) = Bond(x + 30, above - 0.24f, 2.3f, 0.62f, 3 + terrace);
            return (gap, lip + terrace * 7, Vector3.Lerp(m_road, m_stones[0], Hash(lip, terrace, 4) * 0.6f));
        }
        if (border is < 0 and > -0.26f)
            return (MathF.Min(-border, 0.26f + border), 5, m_inlay);
        var (joint, id) = Bond(x + 30, above - 0.86f, 1.7f, 1.028f, 13 + terrace);
        return (
            border < 0.3f ? MathF.Min(joint, MathF.Abs(border + 0.13f) - 0.13f) : joint,
            id + terrace * 31,
            Stone(id + terrace * 31) * (1 + 0.03f * (terrace & 1))
        );
    }

    /// <summary>The back of something large that sleeps: the upper scales lie on the lower ones.</summary>
    (float Joint, int Id, Vector3 Color) Scale(float x, float y)
    {
        const float wide = 2.3f,
            high = 1.45f,
            radius = 1.42f;
        for (int row = (int)MathF.Ceiling(y / high) + 1; ; row--)
        {
            float shift = (row & 1) * 0.5f;
            int column = (int)MathF.Round(x / wide - shift);
            float dx = x - (column + shift) * wide,
                dy = y - row * high,
                distance = MathF.Sqrt(dx * dx + dy * dy);
            if (distance > radius)
                continue;
            int id = column * 131 + row * 17;
            float rib = 0.5f + 0.5f * MathF.Cos(MathF.Atan2(dx, -dy) * 22);
            return ((radius - distance) * 0.8f, id, Stone(id) * (0.9f + 0.16f * distance / radius - 0.05f * rib * Step(0.5f, 1, distance)));
        }
    }

    /// <summary>What the tide left: ripples, here and there a shine of water.</summary>
    (float Joint, int Id, Vector3 Color) Sand(float x, float y)
    {
        float wave = MathF.Sin(y * 5.2f + 2.2f * MathF.Sin(x * 0.55f + y * 0.2f) + 5 * Cloudy(x * 0.35f, y * 0.5f, 71)),
            tone = Cloudy(x * 0.5f, y * 0.5f, 72);
        var color = Vector3.Lerp(
            tone < 0.5f ? Vector3.Lerp(m_stones[2], m_stones[1], tone * 2) : Vector3.Lerp(m_stones[1], m_stones[0], tone * 2 - 1),
            m_inlay,
            0.4f * Step(0.62f, 0.7f, Cloudy(x * 0.4f, y * 0.8f, 73))
        );
        return (0.034f + 0.02f * wave, 1, color);
    }

    /// <summary>Sheets of paper with long fibres; ink has dried on them in pools with dark rims.</summary>
    (float Joint, int Id, Vector3 Color) Sheet(float x, float y)
    {
        var (joint, id) = Bond(x + 27.3f, y + 40, 5.4f, 4.3f, 17);
        float fibre = Cloudy(x * 1.2f, y * 14, 81) - 0.5f,
            pool = Cloudy(x * 0.42f, y * 0.42f, 82, 4),
            wash = 0.3f * Step(0.55f, 0.6f, pool) + 0.35f * Step(0.028f, 0, MathF.Abs(pool - 0.575f));
        return (joint + 0.05f, id, Vector3.Lerp(Stone(id) * (1 + 0.1f * fibre), m_inlay, wash * 0.8f));
    }
}
