using SkiaSharp;

namespace Engine;

/// <summary>
/// The system's fonts, found by script and style: a bold serif for titles, a
/// sans for text, and its bold one for what must stand out from a picture.
/// </summary>
static class SystemFonts
{
    static readonly string[] serifs = ["Noto Serif CJK SC", "Source Han Serif SC", "Songti SC", "SimSun"];
    static readonly string[] plain = ["Noto Sans CJK SC", "Source Han Sans SC", "PingFang SC", "Microsoft YaHei"];
    static readonly string[] languages = ["zh-Hans", "en"];
    static readonly Dictionary<(int Character, bool Bold), Face?> others = [];
    static Face? serif,
        sans,
        boldSans;

    public static Face Of(bool wantSerif, bool bold = false)
    {
        if (wantSerif)
            return serif ??= Own("serif.otf") ?? Open(serifs, true);
        if (bold)
            return boldSans ??= Open(plain, true);
        return sans ??= Open(plain, false);
    }

    /// <summary>Another font that has the character; null where the system has none.</summary>
    public static Face? For(int character, bool bold)
    {
        var key = (character, bold);
        if (others.TryGetValue(key, out var known))
            return known;
        var type = SKFontManager.Default.MatchCharacter(null, Style(bold), languages, character);
        var face = type is null ? null : Shared(type);
        if (face?.Has(character) != true)
            face = null;
        others.Add(key, face);
        return face;
    }

    static Face? Shared(SKTypeface type)
    {
        foreach (var face in others.Values)
            if (face is not null && face.Type.FamilyName == type.FamilyName && face.Type.FontWeight == type.FontWeight)
                return face;
        return new(type);
    }

    /// <summary>Titles need a heavy serif, and some systems have none.</summary>
    static Face? Own(string name) =>
        Files.Read("Fonts/" + name) is { } bytes && SKTypeface.FromData(SKData.CreateCopy(bytes)) is { } type ? new(type) : null;

    static Face Open(string[] families, bool bold)
    {
        var manager = SKFontManager.Default;
        foreach (var family in families)
            if (manager.MatchFamily(family, Style(bold)) is { } type && new Face(type) is var face && face.Has('中'))
                return face;
        if (manager.MatchCharacter(null, Style(bold), languages, '中') is { } any)
            return new(any);
        Log.Warning("No Chinese font is installed; on Debian it is the package fonts-noto-cjk.");
        return new(SKTypeface.Default);
    }

    static SKFontStyle Style(bool bold) => bold ? SKFontStyle.Bold : SKFontStyle.Normal;
}
