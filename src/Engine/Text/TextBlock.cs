using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Letters, their widths and their lines. It knows no pixels: the same text has the same size on every screen.</summary>
sealed class TextBlock
{
    /// <summary>
    /// Height of a line and the place of its base line, in parts of the type size: Chinese characters stand in its middle.
    /// </summary>
    public const float LineHeight = 1.2f,
        BaseLine = 0.98f;

    readonly List<Letter> letters = [];
    readonly List<int> lineStarts = [];
    readonly List<float> lineWidths = [];
    float widest = -1;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public IReadOnlyList<int> LineStarts => lineStarts;

    public void Read(string text, Face main, bool bold, bool rich)
    {
        letters.Clear();
        widest = -1;
        Markup.Read(text, rich, letters);
        var all = CollectionsMarshal.AsSpan(letters);
        foreach (ref var letter in all)
            Choose(ref letter, main, bold);
        for (var i = 0; i < all.Length; i++)
        {
            if (!Joins(all[i]))
                continue;
            var start = i;
            while (i < all.Length && Joins(all[i]) && ReferenceEquals(all[i].Face, all[start].Face))
                i++;
            if (i - start > 1)
                all[start].Face!.Shape(all[start..i]);
            i--;
        }
    }

    static void Choose(ref Letter letter, Face main, bool bold)
    {
        if (letter.Character == '\n')
            return;
        var face = main.Has(letter.Character) ? main : SystemFonts.For(letter.Character, bold);
        if (face is null)
            return;
        letter.Face = face;
        (letter.Glyph, letter.Advance) = face.Find(letter.Character);
        if (letter.Character == Text.Gap)
            letter.Advance = Text.GapWidth;
    }

    /// <summary>Letters whose neighbours matter. Digits and Chinese characters never touch theirs, and most texts have no others.</summary>
    static bool Joins(in Letter letter) =>
        letter.Face is not null && letter.Character is > '9' and not Text.Gap and (< 0x2E80 or > 0xFFFF) or (>= 0xFB00 and < 0xFF00);

    /// <summary>The widest line without any wrapping, in parts of the type size.</summary>
    public float Widest
    {
        get
        {
            if (widest >= 0)
                return widest;
            float line = 0;
            widest = 0;
            foreach (ref readonly var letter in Letters)
            {
                line = letter.Character == '\n' ? 0 : line + letter.Advance;
                widest = MathF.Max(widest, line);
            }
            return widest;
        }
    }

    /// <summary>Lines break between Chinese characters and at blanks; a longer word is cut. Width in parts of the type size.</summary>
    public int Break(float width)
    {
        lineStarts.Clear();
        lineWidths.Clear();
        lineStarts.Add(0);
        var all = CollectionsMarshal.AsSpan(letters);
        width += 0.001f;
        float line = 0,
            atBreak = 0;
        var canBreak = -1;
        for (var i = 0; i < all.Length; i++)
        {
            ref var letter = ref all[i];
            if (letter.Character == '\n')
            {
                letter.Line = lineStarts.Count - 1;
                End(i + 1, Accompany(i, line, width));
                (line, canBreak) = (0, -1);
                continue;
            }
            var first = lineStarts[^1];
            if (i > first && MayBreakBefore(all[i - 1], letter))
                (canBreak, atBreak) = (i, line);
            if (i > first && !letter.Blank && line + letter.Advance > width)
            {
                var at = canBreak > first ? canBreak : i;
                End(at, at == i ? line : atBreak);
                line = 0;
                for (var k = at; k < i; k++)
                {
                    all[k].Line = lineStarts.Count - 1;
                    line += all[k].Advance;
                }
                canBreak = -1;
            }
            letter.Line = lineStarts.Count - 1;
            line += letter.Advance;
        }
        lineWidths.Add(Accompany(all.Length, line, width));
        return lineStarts.Count;

        void End(int next, float lineWidth)
        {
            lineWidths.Add(lineWidth);
            lineStarts.Add(next);
        }
    }

    /// <summary>A Chinese character that would end a paragraph alone in its line gets company from the line before. Returns the width of the last line.</summary>
    float Accompany(int end, float line, float width)
    {
        var all = CollectionsMarshal.AsSpan(letters);
        var start = lineStarts[^1];
        if (start == 0 || all[start - 1].Character == '\n' || !IsAlone(all[start..end]))
            return line;
        float moved = 0;
        for (var at = start - 1; at > lineStarts[^2] + 1; at--)
        {
            moved += all[at].Advance;
            if (line + moved > width)
                return line;
            if (!MayBreakBefore(all[at - 1], all[at]))
                continue;
            foreach (ref var letter in all[at..start])
                letter.Line++;
            lineStarts[^1] = at;
            lineWidths[^1] -= moved;
            return line + moved;
        }
        return line;
    }

    static bool IsAlone(ReadOnlySpan<Letter> line)
    {
        var characters = 0;
        foreach (ref readonly var letter in line)
        {
            if (letter.Blank || NeverFirst.Contains((char)letter.Character))
                continue;
            if (!IsWide(letter.Character) || ++characters > 1)
                return false;
        }
        return characters == 1;
    }

    /// <summary>After `Break`. `top` is the upper edge of the first line; `across` is 0 left, 0.5 middle, 1 right.</summary>
    public void Arrange(float size, float left, float top, float width, float across, float lineStep)
    {
        var at = 0f;
        var line = -1;
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
        {
            if (letter.Line != line)
            {
                line = letter.Line;
                at = left + (width - LineWidth(line) * size) * across;
            }
            letter.Position = new(at, top - line * lineStep - BaseLine * size);
            at += letter.Advance * size;
        }
    }

    /// <summary>Blanks at the end of a line take no part in its place.</summary>
    float LineWidth(int line)
    {
        var width = lineWidths[line];
        var end = line + 1 < lineStarts.Count ? lineStarts[line + 1] : letters.Count;
        for (var i = end - 1; i >= lineStarts[line] && letters[i].Blank; i--)
            width -= letters[i].Advance;
        return width;
    }

    static bool MayBreakBefore(in Letter before, in Letter letter)
    {
        if (letter.Blank || NeverFirst.Contains((char)letter.Character) || NeverLast.Contains((char)before.Character))
            return false;
        return before.Blank || before.Character == '-' || IsWide(before.Character) || IsWide(letter.Character);
    }

    const string NeverFirst = "，。、；：？！）》」』】”’…—,.;:?!)]}%",
        NeverLast = "（《「『【“‘([{";

    static bool IsWide(int c) => c is >= 0x2E80 and < 0xD800 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFE0 or >= 0x20000;
}
