using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Paints a face flat; it covers the front half of the head. The outer corner of an eye is at +x.</summary>
sealed partial class FacePainter(SKCanvas canvas, FigureLine face)
{
    const int Size = 256;

    static readonly (string Kind, float High)[] s_open = [("round", 29), ("sharp", 24), ("fierce", 20), ("sleepy", 27), ("wink", 29)];

    readonly SKColor m_ink = Color(face, "ink", "2a1f36");
    readonly string m_eyes = face.Word("eyes", "round");
    readonly float m_y = 104 + face.Number("low", 0);

    public static byte[] Paint(FigureLine face)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(Size / 2, 0);
            canvas.ClipRect(new(-122, 6, 122, 250));
            canvas.Scale(0.72f, 1);
            new FacePainter(canvas, face).Paint();
        }
        return Encode.Png(bitmap);
    }

    void Paint()
    {
        float apart = face.Number("apart", 48),
            big = face.Number("big", 1.16f);
        foreach (int side in (int[])[-1, 1])
        {
            if (face.Count("blush", 1) == 1)
                Blush(side * 68, m_y + 38);
            canvas.Save();
            canvas.Translate(side * apart, m_y);
            canvas.Scale(side * big, big);
            Look(side);
            if (face.Word("brow") != "none")
                Brow();
            canvas.Restore();
        }
        Skin();
        Mouth(m_y + 52 + face.Number("chin", 0));
        Sign();
        face.CheckAllRead();
    }

    void Blush(float x, float y)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var shader = SKShader.CreateRadialGradient(
            new(x, y),
            26,
            [new(255, 110, 110, 120), new(255, 110, 110, 0)],
            SKShaderTileMode.Clamp
        );
        paint.Shader = shader;
        canvas.DrawCircle(x, y, 26, paint);
    }

    void Eye(int side)
    {
        var iris = Color(face, "iris", "3f6fd8");
        bool slit = face.Has("slit"),
            lashes = face.Has("lash");
        switch (m_eyes)
        {
            case "dots":
                Oval(0, 2, 13, 19, m_ink);
                Oval(-side * 4, -6, 5, 6, SKColors.White);
                return;
            case "glow":
                const string flame = "M-24 12Q0 -8 30 -18Q26 12 0 20Z";
                Fill(flame, m_ink);
                canvas.Save();
                canvas.Scale(0.78f);
                Fill(flame, iris);
                canvas.Restore();
                Oval(2, 4, 7, 6, SKColors.White);
                return;
            case "closed":
                Line("M-20 2Q0 20 24 0", m_ink, 7);
                return;
        }
        float high = s_open.FirstOrDefault(o => o.Kind == m_eyes).High;
        if (high == 0)
            throw face.Fault($"no eyes are called '{m_eyes}'");
        const float wide = 22;
        float corner = m_eyes == "round" ? -6 : -12;
        using var shape = SKPath.ParseSvgPathData(
            FormattableString.Invariant(
                $"M{-wide} 4C{2 - wide} {-high} {wide * 0.6f} {-high - 4} {wide + 4} {corner}C{wide + 2} {high * 0.7f} {-wide * 0.5f} {high + 8} {-wide} 4Z"
            )
        );
        using (var white = new SKPaint { IsAntialias = true, Color = SKColors.White })
            canvas.DrawPath(shape, white);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        iris.ToHsv(out float hue, out float saturation, out float value);
        using (var paint = new SKPaint { IsAntialias = true })
        using (
            var shader = SKShader.CreateLinearGradient(
                new(0, -high),
                new(0, high),
                [
                    SKColor.FromHsv(hue, Math.Min(100, saturation * 1.1f), value * 0.35f),
                    iris,
                    SKColor.FromHsv(hue, saturation * 0.6f, Math.Min(100, value * 1.35f)),
                ],
                [0, 0.55f, 1],
                SKShaderTileMode.Clamp
            )
        )
        {
            paint.Shader = shader;
            canvas.DrawOval(0, 0, 17, high + 1, paint);
        }
        if (m_eyes == "fierce" || slit)
            Oval(0, 0, 4, high * 0.8f, m_ink);
        else
            Oval(0, -2, 8, high * 0.5f, m_ink);
        using (var lid = new SKPaint { Color = new(30, 15, 50, 90) })
            canvas.DrawRect(-30, -high - 6, 60, 11, lid);
        canvas.Restore();
        Oval(-side * 6, -high * 0.38f, 6.5f, 7.5f, SKColors.White);
        Oval(side * 6, high * 0.42f, 3.5f, 3.5f, SKColors.White);
        Line(FormattableString.Invariant($"M{-wide} 1C{2 - wide} {-high - 2} {wide * 0.6f} {-high - 6} {wide + 6} {corner - 2}"), m_ink, 9);
        if (lashes)
            Line(FormattableString.Invariant($"M{wide + 2} -10L{wide + 13} -17M{wide} -2L{wide + 12} -5"), m_ink, 6);
    }

    void Brow()
    {
        float steep = m_eyes switch
        {
            "fierce" or "glow" => 14,
            "sharp" => 4,
            _ => -3,
        };
        Line(
            FormattableString.Invariant($"M-20 {steep - 40}Q4 {-50 - steep * 0.2f} 26 {-42 - steep}"),
            Color(face, "brow", "2a1f36"),
            face.Number("browk", 7)
        );
    }

    void Mouth(float y)
    {
        canvas.Save();
        canvas.Translate(0, y);
        var lip = Color(face, "lip", "b0424a");
        string mouth = face.Word("mouth", "smile");
        switch (mouth)
        {
            case "none":
                break;
            case "smile":
                Line("M-12 -2Q0 9 12 -2", lip, 6);
                break;
            case "flat":
                Line("M-9 1L9 0", lip, 6);
                break;
            case "cat":
                Line("M-18 -3Q-9 10 0 -1Q9 10 18 -3", lip, 6);
                Fill("M8 3L15 2L12 13Z", SKColors.White);
                break;
            case "open":
                Oval(0, 4, 15, 12, new(120, 30, 50));
                Oval(0, 10, 9, 5, new(255, 130, 130));
                break;
            case "wide":
                Line("M-62 -14Q-40 12 0 12Q40 12 62 -14", lip, 8);
                break;
            case "fangs":
                Fill("M-38 -8Q0 2 38 -8Q30 24 0 24Q-30 24 -38 -8Z", new(70, 12, 24));
                Fill("M-34 -5H-18L-26 15ZM-17 -5H-1L-9 8ZM1 -5H17L9 8ZM18 -5H34L26 15Z", SKColors.White);
                break;
            default:
                if (!Lips(mouth, lip))
                    throw face.Fault($"no mouth is called '{mouth}'");
                break;
        }
        canvas.Restore();
    }

    /// <summary>On the brow.</summary>
    void Sign()
    {
        var color = Color(face, "markc", "e2384a");
        canvas.Save();
        canvas.Translate(0, m_y - 60);
        switch (face.Word("mark"))
        {
            case "dot":
                Oval(0, 2, 6, 9, color);
                break;
            case "flower":
                for (int i = 0; i < 5; i++, canvas.RotateDegrees(72))
                    Oval(0, -9, 5, 8, color);
                break;
            case "flame":
                Fill("M0 -26Q16 0 0 16Q-16 0 0 -26Z", color);
                break;
            case "crack":
                Line("M4 -34L-8 -14L6 2L-6 22L8 44", color, 5);
                break;
        }
        canvas.Restore();
    }

    void Oval(float x, float y, float rx, float ry, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawOval(x, y, rx, ry, paint);
    }

    void Fill(string path, SKColor color) => Draw(path, color, 0);

    void Line(string path, SKColor color, float width) => Draw(path, color, width);

    void Draw(string path, SKColor color, float width)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = color,
            IsStroke = width > 0,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
        };
        using var shape = SKPath.ParseSvgPathData(path);
        canvas.DrawPath(shape, paint);
    }

    static SKColor Color(FigureLine face, string key, string otherwise)
    {
        var color = face.Color(key, otherwise) * 255;
        return new((byte)color.X, (byte)color.Y, (byte)color.Z);
    }
}
