using SkiaSharp;

namespace Engine;

/// <summary>Holder of atlas glyphs: it must fetch them anew when their page is dropped.</summary>
interface IGlyphUser
{
    void GlyphsMoved();
}

/// <summary>
/// Drawn glyphs, in pages. All glyphs of one text lie on one page, so a text that does not fit moves to a new page as a whole;
/// with too many pages the oldest is given up.
/// </summary>
static class GlyphAtlas
{
    const int MostPages = 4;
    static readonly List<GlyphPage> pages = [];

    /// <summary>Screen pixels of one canvas unit.</summary>
    public static float Density { get; private set; } = 1;

    public static void SetDensity(float density)
    {
        if (MathF.Abs(density - Density) < 0.001f)
            return;
        Density = density;
        Reset();
    }

    public static void Reset()
    {
        foreach (var page in pages.ToArray())
            GiveUp(page);
    }

    /// <summary>The page that takes new texts.</summary>
    public static GlyphPage Newest
    {
        get
        {
            if (pages.Count == 0)
                pages.Add(new());
            return pages[^1];
        }
    }

    public static GlyphPage Open()
    {
        pages.Add(new());
        if (pages.Count > MostPages)
            GiveUp(pages[0]);
        return pages[^1];
    }

    /// <summary>The page with this texture; null when it has been given up.</summary>
    public static GlyphPage? Find(int texture)
    {
        foreach (var page in pages)
            if (page.Texture.Id == texture)
                return page;
        return null;
    }

    static void GiveUp(GlyphPage page)
    {
        pages.Remove(page);
        Devices.Current.Forget(page.Texture);
        foreach (var user in page.Users.ToArray())
            user.GlyphsMoved();
        page.Users.Clear();
    }
}

sealed class GlyphPage
{
    const int Side = 1024,
        Gap = 1;

    /// <summary>Ink in pixels round the origin, y up, and where it lies on the page.</summary>
    public readonly record struct Place(Vector2 Low, Vector2 High, Vector4 Uv);

    readonly Dictionary<(Face Face, ushort Glyph, int Pixels, int Stroke), Place> places = [];
    readonly SKBitmap bitmap = new(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
    readonly SKCanvas canvas;
    readonly SKPaint ink = new()
    {
        IsAntialias = true,
        Color = SKColors.White,
        StrokeJoin = SKStrokeJoin.Round,
    };
    int x = Gap,
        y = Gap,
        row;

    public readonly HashSet<IGlyphUser> Users = [];
    public readonly Texture Texture;

    public GlyphPage()
    {
        bitmap.Erase(SKColors.Transparent);
        canvas = new(bitmap);
        Texture = new()
        {
            Name = "glyphs",
            Width = Side,
            Height = Side,
            Pixels = bitmap,
            IsGlyphs = true,
        };
    }

    /// <summary>False when the page is full. A stroke makes the glyph fatter on all sides, by quarters of a pixel.</summary>
    public bool TryPlace(Face face, ushort glyph, int pixels, int stroke, out Place place)
    {
        if (places.TryGetValue((face, glyph, pixels, stroke), out place))
            return true;
        using var font = new SKFont(face.Type, pixels) { Hinting = SKFontHinting.None, Subpixel = true };
        using var path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
            return Keep(default, out place);
        var bounds = path.Bounds;
        var edge = stroke / 4f;
        var (left, top) = ((int)MathF.Floor(bounds.Left - edge), (int)MathF.Floor(bounds.Top - edge));
        var (width, height) = ((int)MathF.Ceiling(bounds.Right + edge) - left, (int)MathF.Ceiling(bounds.Bottom + edge) - top);
        if (width > Side - 2 * Gap || height > Side - 2 * Gap)
            return Keep(default, out place);
        if (x + width + Gap > Side)
            (x, y, row) = (Gap, y + row + Gap, 0);
        if (y + height + Gap > Side)
            return false;
        if (Devices.Draws)
        {
            canvas.Save();
            canvas.Translate(x - left, y - top);
            (ink.Style, ink.StrokeWidth) = (stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill, edge * 2);
            canvas.DrawPath(path, ink);
            canvas.Restore();
            Texture.Touch(y, height);
        }
        const float unit = 1f / Side;
        place = new(new(left, -top - height), new(left + width, -top), new(x * unit, y * unit, (x + width) * unit, (y + height) * unit));
        x += width + Gap;
        row = Math.Max(row, height);
        return Keep(place, out place);

        bool Keep(Place made, out Place kept)
        {
            places.Add((face, glyph, pixels, stroke), made);
            kept = made;
            return true;
        }
    }
}
