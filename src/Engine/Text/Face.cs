using HarfBuzzSharp;
using SkiaSharp;

namespace Engine;

/// <summary>One typeface: its glyphs and their widths in parts of the type size, from unhinted outlines.</summary>
sealed class Face
{
    public readonly SKTypeface Type;
    readonly HarfBuzzSharp.Font shaper;
    readonly float unit;
    readonly Dictionary<int, Glyph> glyphs = [];

    public readonly record struct Glyph(ushort Id, float Advance);

    public Face(SKTypeface type)
    {
        Type = type;
        var face = new HarfBuzzSharp.Face((_, tag) => Table(type, tag)) { UnitsPerEm = type.UnitsPerEm };
        shaper = new(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(type.UnitsPerEm, type.UnitsPerEm);
        unit = 1f / type.UnitsPerEm;
    }

    public bool Has(int character) => Find(character).Id != 0;

    public Glyph Find(int character)
    {
        if (glyphs.TryGetValue(character, out var glyph))
            return glyph;
        if (shaper.TryGetNominalGlyph((uint)character, out var id) && id != 0)
            glyph = new((ushort)id, shaper.GetHorizontalGlyphAdvance(id) * unit);
        glyphs.Add(character, glyph);
        return glyph;
    }

    /// <summary>The ink of a glyph beside its origin, in parts of the type size.</summary>
    public (float Low, float High) Ink(ushort id) =>
        shaper.TryGetGlyphExtents(id, out var ink) ? (ink.XBearing * unit, (ink.XBearing + ink.Width) * unit) : default;

    /// <summary>
    /// Kerning, marks and joined scripts; glyphs that the font would merge stay apart, for each character has its own quad.
    /// </summary>
    public void Shape(Span<Letter> run)
    {
        buffer.ClearContents();
        buffer.ContentType = ContentType.Unicode;
        for (var i = 0; i < run.Length; i++)
            buffer.Add((uint)run[i].Character, (uint)i);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer, apart);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        foreach (ref var letter in run)
            (letter.Glyph, letter.Advance) = (0, 0);
        for (var i = 0; i < infos.Length; i++)
        {
            ref var letter = ref run[(int)infos[i].Cluster];
            letter.Glyph = (ushort)infos[i].Codepoint;
            letter.Shift = new Vector2(letter.Advance + places[i].XOffset * unit, places[i].YOffset * unit);
            letter.Advance += places[i].XAdvance * unit;
        }
    }

    static readonly HarfBuzzSharp.Buffer buffer = new();
    static readonly Feature[] apart = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0), new(Tag.Parse("dlig"), 0)];

    static Blob Table(SKTypeface type, Tag tag)
    {
        var size = type.GetTableSize(tag);
        if (size <= 0)
            return Blob.Empty;
        var memory = System.Runtime.InteropServices.Marshal.AllocHGlobal(size);
        type.TryGetTableData(tag, 0, size, memory);
        return new(memory, size, MemoryMode.ReadOnly, () => System.Runtime.InteropServices.Marshal.FreeHGlobal(memory));
    }
}
