using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A colour or a gradient from one point to another.</summary>
sealed record Ink(SKColor Color, Gradient? Gradient = null);

/// <param name="Own">The points are in the drawing's units, not in shares of the painted shape.</param>
/// <param name="Round">From the first point outwards, until the second is reached.</param>
sealed record Gradient(SKColor[] Colors, float[] Stops, SKPoint From, SKPoint To, bool Own, bool Round = false);

/// <summary>How a shape is painted; shapes inside others take over what they do not say themselves.</summary>
sealed record Pen
{
    public static readonly Pen Plain = new();

    public Ink? Fill { get; init; } = new(SKColors.Black);
    public Ink? Stroke { get; init; }
    public float FillAlpha { get; init; } = 1;
    public float StrokeAlpha { get; init; } = 1;
    public float Alpha { get; init; } = 1;
    public float Width { get; init; } = 1;
    public SKStrokeCap Cap { get; init; }
    public SKStrokeJoin Join { get; init; }
}

/// <summary>A shape at its place.</summary>
sealed record Mark(SKPath Path, SKMatrix Place, Pen Pen)
{
    public SKPath Path { get; } = Measured(Path);

    /// <summary>A path works out its bounds when first asked, which must not happen on two threads at once.</summary>
    static SKPath Measured(SKPath path)
    {
        _ = path.Bounds;
        return path;
    }

    public SKRect Bounds
    {
        get
        {
            var box = Path.Bounds;
            if (Pen.Stroke != null)
                box.Inflate(Pen.Width, Pen.Width);
            return Place.MapRect(box);
        }
    }

    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Concat(Place);
        if (Pen.Fill != null)
            Paint(canvas, Pen.Fill, Pen.FillAlpha, false);
        if (Pen.Stroke != null)
            Paint(canvas, Pen.Stroke, Pen.StrokeAlpha, true);
        canvas.Restore();
    }

    void Paint(SKCanvas canvas, Ink ink, float alpha, bool line)
    {
        byte strength = (byte)MathF.Round(255 * alpha * Pen.Alpha);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = line,
            StrokeWidth = Pen.Width,
            StrokeCap = Pen.Cap,
            StrokeJoin = Pen.Join,
        };
        paint.Color = ink.Color.WithAlpha(strength);
        if (ink.Gradient is { } gradient)
        {
            var box = Path.TightBounds;
            SKPoint At(SKPoint p) => gradient.Own ? p : new(box.Left + p.X * box.Width, box.Top + p.Y * box.Height);
            SKPoint from = At(gradient.From),
                to = At(gradient.To);
            paint.Shader = gradient.Round
                ? SKShader.CreateRadialGradient(from, SKPoint.Distance(from, to), gradient.Colors, gradient.Stops, SKShaderTileMode.Clamp)
                : SKShader.CreateLinearGradient(from, to, gradient.Colors, gradient.Stops, SKShaderTileMode.Clamp);
        }
        canvas.DrawPath(Path, paint);
        paint.Shader?.Dispose();
    }
}
