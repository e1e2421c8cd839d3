using System.Globalization;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>Shapes of one make; the layers above lie on it.</summary>
sealed record Layer(Look Look, IReadOnlyList<Mark> Marks)
{
    public SKRect Bounds => Marks.Select(m => m.Bounds).Aggregate(SKRect.Union);

    /// <summary>The part of the drawing that begins at the given pixel, as flat colours.</summary>
    public Picture Paint(int left, int top, int width, int height, SKRect box, float scale) => Picture.Draw(width, height, canvas =>
        {
            canvas.Translate(-left, -top);
            canvas.Scale(scale);
            canvas.Translate(-box.Left, -box.Top);
            foreach (var mark in Marks)
                mark.Draw(canvas);
        });
}

/// <summary>A flat drawing with its layers from the lowest to the highest, before any light falls on it.</summary>
/// <param name="Notes">What the drawing says about itself as a whole: outline, shadow, borders, colours of the air.</param>
sealed record Drawing(string File, string Name, SKRect Box, IReadOnlyDictionary<string, string> Notes, IReadOnlyList<Layer> Layers)
{
    public float Number(string note, float otherwise = 0) =>
        Notes.TryGetValue(note, out string? text) && float.TryParse(text, CultureInfo.InvariantCulture, out float number)
            ? number
            : otherwise;

    /// <summary>Room round the drawing for its outline and shadow, in its own units.</summary>
    public float Room => MathF.Ceiling(Number("outline") + 2.2f * Number("shadow"));
}
