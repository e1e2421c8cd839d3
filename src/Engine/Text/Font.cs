using SkiaSharp;

namespace Engine;

/// <summary>A font file for special lettering; ordinary text uses the system's fonts.</summary>
public sealed class Font : Asset
{
    internal readonly Face Face;

    internal Font(Face face) => Face = face;

    internal static Font? Read(byte[] bytes, string path)
    {
        using var data = SKData.CreateCopy(bytes);
        return SKTypeface.FromData(data) is { } type ? new(new(type)) : null;
    }

    /// <summary>Whether the system has a font with this character.</summary>
    public static bool HasSystem(char c) => SystemFonts.Of(false).Has(c) || SystemFonts.For(c, false) is not null;

    public bool Measure(char c, float size, out float advance, out float minX, out float maxX)
    {
        var glyph = Face.Find(c);
        var (low, high) = glyph.Id == 0 ? default : Face.Ink(glyph.Id);
        (advance, minX, maxX) = (glyph.Advance * size, low * size, high * size);
        return glyph.Id != 0;
    }
}
