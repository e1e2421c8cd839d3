using System.Globalization;
using System.Numerics;
using System.Runtime.Intrinsics;
using ContentBuilder.Figures;
using ContentBuilder.Pictures;
using SkiaSharp;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Landscapes.Noise;

namespace ContentBuilder.Maps;

readonly record struct Spot(float Height, Vector3 Color);

/// <summary>
/// Paints the ground of a place: heights and colours of stones and what grows or flows beside them, lit from the upper left,
/// smoothed into brush strokes, with tufts, petals and leaves dabbed on top. One unit is a cell; rows run upwards.
/// </summary>
sealed class Ground
{
    /// <summary>Pixels of a cell, and how many cells there are: the hero sees half a screen beyond both ends.</summary>
    public const int Cell = 72,
        Columns = 13,
        Rows = 48;

    public const float RoadHalf = 1.55f;

    const int Width = Columns * Cell,
        Height = Rows * Cell;
    const float ArenaEnd = 12.9f,
        SunFrom = 45;

    readonly Vector3[] m_sides;
    readonly Vector3 m_joint,
        m_moss,
        m_mossLit,
        m_inlay,
        m_light,
        m_shade,
        m_litter,
        m_litter2,
        m_tuft,
        m_pad;
    readonly float m_mossy,
        m_sun;
    readonly Paving m_paving;
    readonly Beside m_beside;
    readonly string m_besideWord,
        m_mark;
    readonly int m_litterCount;

    public Ground(FigureLine line)
    {
        m_sides = [line.Color("side1", "41744e"), line.Color("side2", "5c9454"), line.Color("side3", "82b45e")];
        (m_joint, m_moss, m_mossLit) = (line.Color("joint", "76867a"), line.Color("moss", "86a065"), line.Color("mosslit", "a8bf78"));
        (m_light, m_shade) = (line.Color("light", "fff2d2"), line.Color("shade", "8490cc"));
        (m_litter, m_litter2) = (line.Color("litter", "ffb3cf"), line.Color("litter2", "ff86b0"));
        (m_tuft, m_pad) = (line.Color("tuft", "4c804c"), line.Color("pad", "5c9e61"));
        (m_mossy, m_litterCount) = (line.Number("mossy", 0.2f), line.Count("litters", 400));
        (m_inlay, m_mark, m_besideWord) = (line.Color("inlay", "6d9ea2"), line.Word("mark"), line.Word("beside", "grass"));
        m_paving = new(
            [line.Color("a", "c6c3b2"), line.Color("b", "b3b8ae"), line.Color("c", "a0acac")],
            m_inlay,
            line.Color("road", "d6cdb2"),
            line.Word("stones", "flags"),
            line
        );
        m_beside = new(m_besideWord, m_sides, m_moss, line);
        if (m_mark != "" && !Marks.Knows(m_mark))
            throw line.Fault($"no mark is called '{m_mark}'");
        (Air, IsOpen, m_sun) = (line.Word("air"), line.Has("open"), line.Number("sun", 55));
        line.CheckAllRead();
    }

    /// <summary>The effect that hangs over the place.</summary>
    public string Air { get; }

    /// <summary>Nowhere to stand: all of it is what lies beside the ground elsewhere.</summary>
    public bool IsOpen { get; }

    /// <summary>The same light for those who fight here, as a component. It only tinges them: they keep their own colours.</summary>
    public string Sun =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"Sun LocalEuler=({m_sun},{SunFrom},0) | Light Color={Hex(Vector3.Lerp(Vector3.One, m_light, 0.5f))} Ambient={Hex(m_shade)}"
        );

    static string Hex(Vector3 color) => $"#{(int)(color.X * 255):X2}{(int)(color.Y * 255):X2}{(int)(color.Z * 255):X2}";

    /// <param name="props">Their shadows lie on the ground.</param>
    public SKBitmap Paint(IEnumerable<Prop> props)
    {
        using var scratch = Scratch.Open();
        var heights = new Field(Width, Height);
        var colors = new Vector3[Width * Height];
        Pictures.Rows.Each(Height, Width, y =>
        {
            float row = Rows / 2f - (y + 0.5f) / Cell;
            Span<float> ragged = stackalloc float[Width],
                road = stackalloc float[Width],
                fine = stackalloc float[Width],
                middle = stackalloc float[Width],
                large = stackalloc float[Width],
                wobble = stackalloc float[Width];
            if (!m_paving.Straight)
                Cloudy(ragged, row, 0.3f, 0.35f, 9);
            Cloudy(road, row, 1, 0.6f, 19);
            Cloudy(fine, row, 9, 9, 2);
            Cloudy(middle, row, 2.2f, 2.2f, 1, 4);
            Cloudy(large, row, 0.45f, 0.45f, 3);
            Cloudy(wobble, row, 1.1f, 1.1f, 40);
            for (int x = 0; x < Width; x++)
            {
                float column = (x + 0.5f) / Cell - Columns / 2f;
                var spot = At(column, row, Edge(column, row, ragged[x], road[x]), fine[x], middle[x], large[x], wobble[x] - 0.5f);
                (heights[y * Width + x], colors[y * Width + x]) = (spot.Height, spot.Color);
            }
        });
        if (m_mark != "")
            Carve(Marks.Draw(m_mark, Width, Height, Cell), heights, colors);
        var bitmap = Stroke(Light(heights, colors));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(Width / 2f, Height / 2f);
        canvas.Scale(Cell);
        foreach (var prop in props)
        foreach (var (x, row, size) in prop.Places)
        foreach (float foot in Props.KindOf(prop.Line).Feet)
            Shadow(canvas, x + foot, -row, MathF.Abs(size) * 0.8f);
        new Dabs(canvas, m_sides, m_litter, m_litter2, IsOpen ? "" : m_besideWord, m_tuft, m_pad).Draw(
            m_litterCount,
            (x, row) => Edge(x, row),
            Rows
        );
        return bitmap;
    }

    void Carve(Field mark, Field heights, Vector3[] colors)
    {
        for (int i = 0; i < colors.Length; i++)
        {
            heights[i] -= 0.22f * mark[i];
            colors[i] = Vector3.Lerp(colors[i], m_inlay, 0.62f * mark[i]);
        }
    }

    public static float Cloudy(float x, float y, int seed, int layers = 3) => Math.Clamp(0.5f + Hills(x, y, layers, seed) * 0.62f, 0, 1);

    /// <summary>The same for a whole row of pixels, eight at once.</summary>
    /// <param name="across">How many waves a cell has in each direction.</param>
    static void Cloudy(Span<float> row, float y, float across, float along, int seed, int layers = 3, float shift = 0)
    {
        for (int i = 0; i < row.Length; i += Vector256<float>.Count)
        {
            var x =
                (Vector256.ConvertToSingle(Vector256.Create(i) + Vector256<int>.Indices) + Vector256.Create(0.5f)) / Cell
                - Vector256.Create(Columns / 2f);
            var hills = Hills(x * across + Vector256.Create(shift), Vector256.Create(y * along), layers, seed);
            Vector256.Clamp(Vector256.Create(0.5f) + hills * 0.62f, Vector256<float>.Zero, Vector256<float>.One).CopyTo(row[i..]);
        }
    }

    /// <summary>How far inside the paved ground a point lies: the arena, and the road that leads in and out.</summary>
    float Edge(float x, float row) => Edge(x, row, m_paving.Straight ? 0 : Cloudy(x * 0.3f, row * 0.35f, 9), Cloudy(x, row * 0.6f, 19));

    float Edge(float x, float row, float ragged, float road)
    {
        float side = m_paving.Straight
            ? 5.35f - MathF.Abs(x)
            : 5.05f + 1.1f * (ragged - 0.5f) * 2 - MathF.Abs(x + 0.4f * MathF.Sin(row * 0.35f));
        return MathF.Max(MathF.Min(side, ArenaEnd - MathF.Abs(row)), RoadHalf + 0.25f * (road - 0.5f) - MathF.Abs(x));
    }

    Spot At(float x, float y, float edge, float fine, float middle, float large, float wobble)
    {
        if (IsOpen)
            return Deep(x, y, m_beside.At(x, y, -ArenaEnd, fine));
        var (joint, id, color) = m_paving.Straight ? m_paving.At(x, y) : m_paving.At(x + wobble * 0.25f, y + wobble * 0.25f);
        if (m_paving.Straight)
            joint = MathF.Min(joint, edge);
        else
            joint -= MathF.Max(0, 0.13f - edge * 0.12f) + 0.22f * MathF.Max(0, Cloudy(x * 0.6f, y * 0.6f, 33) - 0.55f);
        if (edge <= 0 || joint < -0.02f && edge < 0.4f)
            return m_beside.At(x, y, edge, fine);

        float bevel = Step(0, 0.075f, joint + wobble * 0.03f);
        float height =
            bevel * 0.85f
            + 0.12f * middle
            + 0.05f * fine
            + 0.12f * Hash(id, 9, 0)
            + (x * (Hash(id, 5, 0) - 0.5f) + y * (Hash(id, 6, 0) - 0.5f)) * 0.02f;
        if (!m_paving.Soft && Hash(id, 8, 0) > 0.62f && MathF.Abs(Cloudy(x * 1.3f + id, y * 1.3f, 21) - 0.5f) is < 0.012f and var crack)
        {
            height -= 0.35f * (1 - crack / 0.012f);
            color *= 0.9f;
        }
        color *= 0.9f + 0.2f * middle;
        color = Vector3.Lerp(m_joint, Vector3.Lerp(color, color * new Vector3(0.94f, 0.97f, 1.05f), large), bevel);
        float moss = Step(
            0.56f,
            0.72f,
            large * 0.75f + (1 - Step(0, 0.22f, joint)) * 0.26f + middle * 0.3f + m_mossy * 0.35f - 0.12f - Step(0, 3.5f, edge) * 0.12f
        );
        if (m_mossy > 0 && moss > 0)
        {
            color = Vector3.Lerp(color, Vector3.Lerp(m_moss, m_mossLit, fine), moss * 0.85f);
            height += moss * (0.16f + 0.3f * (fine - 0.5f));
        }
        return new(height, color);
    }

    /// <summary>Dark where there is no bottom, light towards the shores, with lines of foam across.</summary>
    Spot Deep(float x, float y, Spot spot)
    {
        float wide = Cloudy(x * 0.25f, y * 0.2f, 83),
            shallow = Step(3.4f, 6.6f, MathF.Abs(x) + 2.2f * (Cloudy(x * 0.5f, y * 0.35f, 84) - 0.5f)),
            crest = MathF.Abs(Cloudy(x * 0.45f, y * 1.1f + 0.5f * MathF.Sin(x * 0.8f), 85, 2) - 0.5f),
            foam = Step(0.016f, 0.004f, crest) * Step(0.45f, 0.6f, Cloudy(x * 0.8f, y * 0.5f, 86));
        var color = Vector3.Lerp(spot.Color * Mix(0.66f, 1.06f, wide), m_sides[2], 0.5f * shallow);
        return new(spot.Height + 0.25f * foam, Vector3.Lerp(color, Vector3.One, 0.75f * foam));
    }

    /// <summary>Lit from the upper left, dark in hollows; a warm pool along the middle, leaf shade at the sides.</summary>
    Vector3[] Light(Field heights, Vector3[] colors)
    {
        var soft = heights.Blur(4.5f);
        var lit = new Vector3[colors.Length];
        Pictures.Rows.Each(Height, Width, py =>
        {
            Span<float> shade = stackalloc float[Width];
            Cloudy(shade, Rows / 2f - (py + 0.5f) / Cell, 0.9f, 0.9f, 55, shift: 5);
            for (int px = 0; px < Width; px++)
            {
                int i = py * Width + px;
                float x = (px + 0.5f) / Cell - Columns / 2f;
                float slope = Math.Clamp(
                    ((heights.At(px + 2, py) - heights.At(px - 2, py)) * 0.8f + heights.At(px, py + 2) - heights.At(px, py - 2)) * 0.85f,
                    -0.55f,
                    0.5f
                );
                float hollow = Math.Clamp((soft[i] - heights[i]) * 1.1f, -0.25f, 0.5f);
                var color = colors[i] * (1 - MathF.Max(0, hollow) * 0.8f + MathF.Max(0, -hollow) * 0.25f);
                color = slope > 0 ? Vector3.Lerp(color, m_light, slope * 0.55f) : Vector3.Lerp(color, color * m_shade, -slope * 1.1f);
                float pool = Step(7.5f, 1.5f, MathF.Abs(x) * 1.1f),
                    leaves = Step(0.47f, 0.60f, shade[px] + (MathF.Abs(x) - 4.6f) * 0.10f);
                lit[i] = Vector3.Lerp(
                    color * Vector3.Lerp(m_shade, Vector3.One, 0.62f),
                    color * Vector3.Lerp(m_light, Vector3.One, 0.35f) * 1.06f,
                    Math.Clamp(pool * 0.75f + 0.35f - leaves * 0.55f, 0, 1)
                );
            }
        });
        return lit;
    }

    /// <summary>Each pixel takes the calmest of its four neighbour squares: noise turns into brush strokes with crisp edges.</summary>
    static SKBitmap Stroke(Vector3[] colors)
    {
        const int reach = 3,
            strip = 48;
        var picture = new Picture(Width, Height);
        Pictures.Rows.Each(Height / strip, strip * Width, part =>
        {
            // each square serves the four pixels at its corners
            var squares = new Vector4[(strip + reach) * (Width + reach)];
            for (int y = 0; y < strip + reach; y++)
            for (int x = 0; x < Width + reach; x++)
                squares[y * (Width + reach) + x] = Square(x, y + part * strip);
            for (int y = 0; y < strip; y++)
            for (int x = 0; x < Width; x++)
            {
                var calmest = new Vector4(float.MaxValue);
                for (int corner = 0; corner < 4; corner++)
                {
                    var square = squares[(y + corner / 2 * reach) * (Width + reach) + x + corner % 2 * reach];
                    if (square.W < calmest.W)
                        calmest = square;
                }
                picture.Set((y + part * strip) * Width + x, calmest with { W = 1 });
            }
        });
        return picture.ToBitmap();

        // its mean colour and how restless it is
        Vector4 Square(int right, int bottom)
        {
            int left = Math.Max(0, right - reach),
                top = Math.Max(0, bottom - reach);
            (right, bottom) = (Math.Min(Width - 1, right), Math.Min(Height - 1, bottom));
            var sum = Vector4.Zero;
            for (int y = top; y <= bottom; y++)
                foreach (var color in colors.AsSpan(y * Width + left, right - left + 1))
                    sum += new Vector4(color, color.LengthSquared());
            sum /= (right - left + 1) * (bottom - top + 1);
            return sum with { W = sum.W - sum.AsVector3().LengthSquared() };
        }
    }

    static void Shadow(SKCanvas canvas, float x, float y, float size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Multiply,
            Color = new(0x74, 0x78, 0xb0),
        };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.09f);
        paint.MaskFilter = blur;
        canvas.DrawOval(x + size * 0.28f, y + size * 0.02f, size * 0.95f, size * 0.42f, paint);
    }
}
