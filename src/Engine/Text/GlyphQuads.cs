namespace Engine;

/// <summary>Turns arranged letters into one quad each.</summary>
static class GlyphQuads
{
    const int Largest = 400;

    /// <summary>At which a type size is drawn.</summary>
    public static int Pixels(float size, float density) => Math.Clamp((int)MathF.Round(size * density), 1, Largest);

    public static GlyphPage Build(
        IGlyphUser user,
        GlyphPage? old,
        TextBlock block,
        float size,
        float density,
        Color color,
        Color? bottom,
        int stroke,
        List<Corner> into
    )
    {
        var start = into.Count;
        var page = old is not null && old.Users.Contains(user) ? old : GlyphAtlas.Newest;
        if (!TryBuild(page, block, size, density, color, bottom, stroke, into))
        {
            into.RemoveRange(start, into.Count - start);
            page = page == GlyphAtlas.Newest ? GlyphAtlas.Open() : GlyphAtlas.Newest;
            if (!TryBuild(page, block, size, density, color, bottom, stroke, into))
            {
                into.RemoveRange(start, into.Count - start);
                page = GlyphAtlas.Open();
                TryBuild(page, block, size, density, color, bottom, stroke, into);
            }
        }
        if (!ReferenceEquals(old, page))
            old?.Users.Remove(user);
        page.Users.Add(user);
        return page;
    }

    static bool TryBuild(
        GlyphPage page,
        TextBlock block,
        float size,
        float density,
        Color color,
        Color? bottom,
        int stroke,
        List<Corner> into
    )
    {
        var pixels = Pixels(size, density);
        var unit = size / pixels;
        foreach (ref readonly var letter in block.Letters)
        {
            var (low, high, uv) = (letter.Position, letter.Position, default(Vector4));
            if (letter.Face is not null && letter.Glyph != 0 && !letter.Blank)
            {
                if (!page.TryPlace(letter.Face, letter.Glyph, pixels, 0, out var place))
                    return false;
                if (stroke > 0 && !page.TryPlace(letter.Face, letter.Glyph, pixels, stroke, out _))
                    return false;
                var origin = letter.Position + letter.Shift * size;
                (low, high, uv) = (origin + place.Low * unit, origin + place.High * unit, place.Uv);
            }
            var (head, foot) = (letter.Color ?? color, letter.Color ?? color);
            if (letter.Color is null && bottom is { } end)
            {
                var line = letter.Position.Y - (TextBlock.LineHeight - TextBlock.BaseLine) * size;
                (head, foot) = (Mix(end, color, (high.Y - line) / size), Mix(end, color, (low.Y - line) / size));
            }
            else if (letter.Color is not null)
                (head.A, foot.A) = (head.A * color.A, foot.A * color.A);
            into.Add(At(low.X, high.Y, head, uv.X, uv.Y));
            into.Add(At(high.X, high.Y, head, uv.Z, uv.Y));
            into.Add(At(high.X, low.Y, foot, uv.Z, uv.W));
            into.Add(At(low.X, low.Y, foot, uv.X, uv.W));
        }
        return true;
    }

    static Corner At(float x, float y, Color color, float u, float v) =>
        new()
        {
            Position = new(x, y, 0),
            Color = color,
            Uv = new(u, v),
        };

    /// <summary>The gradient spans the characters, not the space between lines.</summary>
    static Color Mix(Color foot, Color head, float at) => Color.Mix(foot, head, Math.Clamp((at - 0.1f) / 0.95f, 0, 1));
}
