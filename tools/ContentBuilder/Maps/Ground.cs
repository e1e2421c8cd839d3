using System.Numerics;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;
using ContentBuilder.Pictures;
using SkiaSharp;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Landscapes.Noise;

namespace ContentBuilder.Maps;

/// <summary>
/// Paints the ground of a place: heights and colours of stones and what grows or flows beside them, lit from the upper left,
/// smoothed into brush strokes, with tufts, petals and leaves dabbed on top. One unit is a cell; rows run upwards.
/// </summary>
sealed class Ground
{
    /// <summary>Pixels of a cell, and how many cells there are: the hero sees half a screen beyond both ends.</summary>
    public const int Cell = 72, Columns = 13, Rows = 48;

    const int Width = Columns * Cell, Height = Rows * Cell;
    const float ArenaEnd = 12.9f, RoadHalf = 1.55f;

    readonly record struct Spot(float Height, Vector3 Color);

    readonly Vector3[] m_stones, m_sides;
    readonly Vector3 m_joint, m_moss, m_mossLit, m_inlay, m_road, m_light, m_shade, m_litter, m_litter2;
    readonly float m_mossy;
    readonly bool m_slabs, m_water;
    readonly int m_litterCount;

    public Ground(FigureLine line)
    {
        m_stones = [line.Color("a", "c6c3b2"), line.Color("b", "b3b8ae"), line.Color("c", "a0acac")];
        m_sides = [line.Color("side1", "41744e"), line.Color("side2", "5c9454"), line.Color("side3", "82b45e")];
        (m_joint, m_moss, m_mossLit) = (line.Color("joint", "76867a"), line.Color("moss", "86a065"), line.Color("mosslit", "a8bf78"));
        (m_inlay, m_road) = (line.Color("inlay", "6d9ea2"), line.Color("road", "d6cdb2"));
        (m_light, m_shade) = (line.Color("light", "fff2d2"), line.Color("shade", "8490cc"));
        (m_litter, m_litter2) = (line.Color("litter", "ffb3cf"), line.Color("litter2", "ff86b0"));
        (m_mossy, m_litterCount) = (line.Number("mossy", 0.2f), line.Count("litters", 400));
        m_slabs = line.Word("stones", "flags") == "slabs";
        m_water = line.Word("beside", "grass") == "water";
        Air = line.Word("air");
        line.CheckAllRead();
    }

    /// <summary>The effect that hangs over the place.</summary>
    public string Air { get; }

    /// <param name="props">Their shadows lie on the ground.</param>
    public SKBitmap Paint(IEnumerable<Prop> props)
    {
        var heights = new Field(Width, Height);
        var colors = new Vector3[Width * Height];
        Pictures.Rows.Each(Height, Width, y =>
        {
            for (int x = 0; x < Width; x++)
            {
                var spot = At((x + 0.5f) / Cell - Columns / 2f, Rows / 2f - (y + 0.5f) / Cell);
                (heights[y * Width + x], colors[y * Width + x]) = (spot.Height, spot.Color);
            }
        });
        var bitmap = Stroke(Light(heights, colors));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(Width / 2f, Height / 2f);
        canvas.Scale(Cell);
        foreach (var prop in props)
            foreach (var (x, row, size) in prop.Places)
                foreach (float foot in Props.FeetOf(prop.Line.Key)) Shadow(canvas, x + foot, -row, MathF.Abs(size) * 0.8f);
        new Dabs(canvas, m_sides, m_litter, m_litter2, m_water).Draw(m_litterCount, (x, row) => Edge(x, row), Rows);
        return bitmap;
    }

    static float Cloudy(float x, float y, int seed, int layers = 3) => Math.Clamp(0.5f + Hills(x, y, layers, seed) * 0.62f, 0, 1);

    /// <summary>How far inside the paved ground a point lies: the arena, and the road that leads in and out.</summary>
    float Edge(float x, float row)
    {
        float side = m_slabs ? 5.35f - MathF.Abs(x) : 5.05f + 1.1f * (Cloudy(x * 0.3f, row * 0.35f, 9) - 0.5f) * 2 - MathF.Abs(x + 0.4f * MathF.Sin(row * 0.35f));
        return MathF.Max(MathF.Min(side, ArenaEnd - MathF.Abs(row)), RoadHalf + 0.25f * (Cloudy(x, row * 0.6f, 19) - 0.5f) - MathF.Abs(x));
    }

    Spot At(float x, float y)
    {
        float edge = Edge(x, y), fine = Cloudy(x * 9, y * 9, 2), middle = Cloudy(x * 2.2f, y * 2.2f, 1, 4), large = Cloudy(x * 0.45f, y * 0.45f, 3), wobble = Cloudy(x * 1.1f, y * 1.1f, 40) - 0.5f;
        var (joint, id, color) = m_slabs ? Slab(x, y) : Flag(x + wobble * 0.25f, y + wobble * 0.25f);
        if (m_slabs) joint = MathF.Min(joint, edge);
        else joint -= MathF.Max(0, 0.13f - edge * 0.12f) + 0.22f * MathF.Max(0, Cloudy(x * 0.6f, y * 0.6f, 33) - 0.55f);
        if (edge <= 0 || joint < -0.02f && edge < 0.4f) return Beside(x, y, edge, fine);

        float bevel = Step(0, 0.075f, joint + wobble * 0.03f);
        float height = bevel * 0.85f + 0.12f * middle + 0.05f * fine + 0.12f * Hash(id, 9, 0) + (x * (Hash(id, 5, 0) - 0.5f) + y * (Hash(id, 6, 0) - 0.5f)) * 0.02f;
        float crack = MathF.Abs(Cloudy(x * 1.3f + id, y * 1.3f, 21) - 0.5f);
        if (Hash(id, 8, 0) > 0.62f && crack < 0.012f)
        {
            height -= 0.35f * (1 - crack / 0.012f);
            color *= 0.9f;
        }
        color *= 0.9f + 0.2f * middle;
        color = Vector3.Lerp(m_joint, Vector3.Lerp(color, color * new Vector3(0.94f, 0.97f, 1.05f), large), bevel);
        float moss = Step(0.56f, 0.72f, large * 0.75f + (1 - Step(0, 0.22f, joint)) * 0.26f + middle * 0.3f + m_mossy * 0.35f - 0.12f - Step(0, 3.5f, edge) * 0.12f);
        if (m_mossy > 0 && moss > 0)
        {
            color = Vector3.Lerp(color, Vector3.Lerp(m_moss, m_mossLit, fine), moss * 0.85f);
            height += moss * (0.16f + 0.3f * (fine - 0.5f));
        }
        return new(height, color);
    }

    /// <summary>Grass, or water whose ripples run across.</summary>
    Spot Beside(float x, float y, float edge, float fine)
    {
        float tone = Cloudy(x * 1.7f, y * 1.7f, 14, 4);
        var color = tone < 0.5f ? Vector3.Lerp(m_sides[0], m_sides[1], tone * 2) : Vector3.Lerp(m_sides[1], m_sides[2], tone * 2 - 1);
        if (!m_water) return new(0.25f + 0.5f * tone + 0.25f * (fine - 0.5f), color * Mix(0.62f, 1, Step(0, 0.35f, -edge)));
        float ripple = Cloudy(x * 1.2f, y * 6.5f, 61), shore = Step(0.45f, 0, -edge), glint = Step(0.66f, 0.74f, ripple);
        color = Vector3.Lerp(color, m_sides[2] * 1.25f, glint * 0.55f) * (1 - 0.45f * shore);
        return new(-0.25f + 0.05f * ripple, Vector3.Lerp(color, m_moss, 0.35f * Step(0.62f, 0.7f, Cloudy(x * 0.8f, y * 0.8f, 71))));
    }

    /// <summary>Distance to the nearest joint, a number for the stone, and its colour.</summary>
    (float Joint, int Id, Vector3 Color) Flag(float x, float y)
    {
        const float size = 1.25f;
        int column = (int)MathF.Floor(x / size), row = (int)MathF.Floor(y / size), id = 0;
        float nearest = 9, second = 9;
        for (int j = row - 1; j <= row + 1; j++)
            for (int i = column - 1; i <= column + 1; i++)
            {
                float dx = x - (i + 0.15f + 0.7f * Hash(i, j, 3)) * size, dy = y - (j + 0.15f + 0.7f * Hash(i, j, 4)) * size, distance = MathF.Sqrt(dx * dx + dy * dy);
                if (distance < nearest) (second, nearest, id) = (nearest, distance, i * 131 + j * 17);
                else if (distance < second) second = distance;
            }
        return ((second - nearest) * 0.5f, id, Stone(id));
    }

    Vector3 Stone(int id)
    {
        float tone = Hash(id, 1, 0);
        return tone < 0.5f ? Vector3.Lerp(m_stones[0], m_stones[1], tone * 2) : Vector3.Lerp(m_stones[1], m_stones[2], tone * 2 - 1);
    }

    /// <summary>Laid slabs, a road along the middle and round platforms on it.</summary>
    (float Joint, int Id, Vector3 Color) Slab(float x, float y)
    {
        float center = MathF.Round(y / 12) * 12, radius = MathF.Sqrt(x * x + (y - center) * (y - center));
        if (radius < 3.75f && MathF.Abs(center) < 13) return Wedge(x, y - center, radius);
        float outside = MathF.Abs(center) < 13 ? radius - 3.75f : 9;
        float border = RoadHalf - MathF.Abs(x);
        if (border < 0)
        {
            var (joint, id) = Bond(x + 20, y + 40, 1.95f, 1.3f, 11);
            return (MathF.Min(joint, MathF.Min(-border, outside)), id, Stone(id));
        }
        if (border < 0.3f) return (MathF.Min(MathF.Min(border, 0.3f - border), outside), 7, Vector3.Lerp(m_inlay, m_stones[2], 0.5f));
        var (gap, slab) = Bond(x + 21.55f, y + 40, 1.55f, 1, 7);
        return (MathF.Min(MathF.Min(gap, border - 0.3f), outside), slab, Vector3.Lerp(m_road, m_stones[0], Hash(slab, 2, 0) * 0.7f));
    }

    (float Joint, int Id, Vector3 Color) Wedge(float x, float y, float radius)
    {
        float[] rings = [0, 1.35f, 2.35f, 3.3f, 3.75f];
        int ring = radius < rings[1] ? 0 : radius < rings[2] ? 1 : radius < rings[3] ? 2 : 3, count = ring == 0 ? 1 : 8 * ring;
        float place = (MathF.Atan2(y, x) / MathF.Tau + 0.5f) * count + (ring == 1 ? 0.5f : 0), part = MathF.Tau * radius / count, along = (place - MathF.Floor(place)) * part;
        float joint = rings[ring + 1] - radius;
        if (ring > 0) joint = MathF.Min(joint, MathF.Min(radius - rings[ring], MathF.Min(along, part - along)));
        int id = (int)place % count + ring * 50;
        var color = Vector3.Lerp(m_stones[0], m_stones[1], Hash(id, 3, 0) * 0.8f);
        if (ring == 1) color = Vector3.Lerp(color, m_road, 0.55f);
        if (ring == 3) color = Vector3.Lerp(m_inlay, m_stones[2], 0.35f + 0.3f * Hash(id, 1, 0));
        return (joint, id, color);
    }

    /// <summary>A running bond with uneven widths and rounded corners.</summary>
    static (float Joint, int Id) Bond(float x, float y, float width, float height, int seed)
    {
        int row = (int)MathF.Floor(y / height);
        x += (row & 1) * width * 0.5f + Hash(row, 5, seed) * width * 0.3f;
        int column = (int)MathF.Floor(x / width);
        float Border(int c) => c * width + (Hash(c, row, seed) - 0.5f) * width * 0.34f;
        if (x < Border(column)) column--;
        else if (x > Border(column + 1)) column++;
        const float round = 0.1f;
        float dx = MathF.Min(x - Border(column), Border(column + 1) - x), dy = MathF.Min(y - row * height, height - (y - row * height));
        float joint = dx < round && dy < round ? round - MathF.Sqrt((round - dx) * (round - dx) + (round - dy) * (round - dy)) : MathF.Min(dx, dy);
        return (joint, column * 131 + row * 17);
    }

    /// <summary>Lit from the upper left, dark in hollows; a warm pool along the middle, leaf shade at the sides.</summary>
    Vector3[] Light(Field heights, Vector3[] colors)
    {
        var soft = heights.Blur(4.5f);
        var lit = new Vector3[colors.Length];
        Pictures.Rows.Each(Height, Width, py =>
        {
            for (int px = 0; px < Width; px++)
            {
                int i = py * Width + px;
                float x = (px + 0.5f) / Cell - Columns / 2f, y = Rows / 2f - (py + 0.5f) / Cell;
                float slope = Math.Clamp(((heights.At(px + 2, py) - heights.At(px - 2, py)) * 0.8f + heights.At(px, py + 2) - heights.At(px, py - 2)) * 0.85f, -0.55f, 0.5f);
                float hollow = Math.Clamp((soft[i] - heights[i]) * 1.1f, -0.25f, 0.5f);
                var color = colors[i] * (1 - MathF.Max(0, hollow) * 0.8f + MathF.Max(0, -hollow) * 0.25f);
                color = slope > 0 ? Vector3.Lerp(color, m_light, slope * 0.55f) : Vector3.Lerp(color, color * m_shade, -slope * 1.1f);
                float pool = Step(7.5f, 1.5f, MathF.Abs(x) * 1.1f), leaves = Step(0.47f, 0.60f, Cloudy(x * 0.9f + 5, y * 0.9f, 55) + (MathF.Abs(x) - 4.6f) * 0.10f);
                lit[i] = Vector3.Lerp(color * Vector3.Lerp(m_shade, Vector3.One, 0.62f), color * Vector3.Lerp(m_light, Vector3.One, 0.35f) * 1.06f, Math.Clamp(pool * 0.75f + 0.35f - leaves * 0.55f, 0, 1));
            }
        });
        return lit;
    }

    /// <summary>Each pixel takes the calmest of its four neighbour squares: noise turns into brush strokes with crisp edges.</summary>
    static SKBitmap Stroke(Vector3[] colors)
    {
        const int reach = 3;
        var picture = new Picture(Width, Height);
        Pictures.Rows.Each(Height, Width, y =>
        {
            for (int x = 0; x < Width; x++)
            {
                float calmest = float.MaxValue;
                var color = Vector3.Zero;
                for (int square = 0; square < 4; square++)
                {
                    int left = Math.Max(0, square % 2 == 0 ? x - reach : x), right = Math.Min(Width - 1, square % 2 == 0 ? x : x + reach);
                    int top = Math.Max(0, square < 2 ? y - reach : y), bottom = Math.Min(Height - 1, square < 2 ? y : y + reach);
                    var sum = Vector3.Zero;
                    float squares = 0, count = (right - left + 1) * (bottom - top + 1);
                    for (int j = top; j <= bottom; j++)
                        for (int i = left; i <= right; i++)
                        {
                            var one = colors[j * Width + i];
                            sum += one;
                            squares += one.LengthSquared();
                        }
                    sum /= count;
                    float unrest = squares / count - sum.LengthSquared();
                    if (unrest < calmest) (calmest, color) = (unrest, sum);
                }
                picture.Set(y * Width + x, new(color, 1));
            }
        });
        return picture.ToBitmap();
    }

    static void Shadow(SKCanvas canvas, float x, float y, float size)
    {
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Multiply, Color = new(0x74, 0x78, 0xb0) };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.09f);
        paint.MaskFilter = blur;
        canvas.DrawOval(x + size * 0.28f, y + size * 0.02f, size * 0.95f, size * 0.42f, paint);
    }
}
