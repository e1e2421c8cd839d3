using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>The same drawing in another colour: what was coloured takes the new hue, what was white, black or metal stays.</summary>
static class Tint
{
    public static Drawing Apply(Drawing drawing, SKColor color, string name)
    {
        color.ToHsl(out float hue, out float saturation, out float light);
        Ink? Change(Ink? ink) =>
            ink == null
                ? null
                : new(Move(ink.Color), ink.Gradient == null ? null : ink.Gradient with { Colors = [.. ink.Gradient.Colors.Select(Move)] });
        SKColor Move(SKColor old)
        {
            old.ToHsl(out _, out float own, out float lightness);
            float share = own / 100;
            return SKColor.FromHsl(
                hue,
                own * MathF.Min(1, saturation / 60),
                Math.Clamp(lightness + (light - 50) * 0.6f * share, 3, 97),
                old.Alpha
            );
        }
        Mark Paint(Mark mark) => mark with { Pen = mark.Pen with { Fill = Change(mark.Pen.Fill), Stroke = Change(mark.Pen.Stroke) } };
        return drawing with { Name = name, Layers = [.. drawing.Layers.Select(l => l with { Marks = [.. l.Marks.Select(Paint)] })] };
    }
}
