namespace Engine;

/// <summary>
/// Reads `&lt;color=#RRGGBB&gt;` and `&lt;/color&gt;` as a stack over the whole text: an unclosed tag runs to the end,
/// a closing one too many vanishes, other marks are plain text.
/// </summary>
static class Markup
{
    const string Open = "<color=",
        Close = "</color>";
    static readonly Stack<Color> colors = new();

    public static void Read(string text, bool rich, List<Letter> into)
    {
        colors.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            if (rich && text[i] == '<' && Tag(text.AsSpan(i)) is > 0 and var length)
            {
                i += length - 1;
                continue;
            }
            var (character, index) = ((int)text[i], i);
            if (character == '\r')
                continue;
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                character = char.ConvertToUtf32(text[i], text[++i]);
            into.Add(
                new()
                {
                    Character = character,
                    Index = index,
                    Color = colors.TryPeek(out var color) ? color : null,
                }
            );
        }
    }

    static int Tag(ReadOnlySpan<char> text)
    {
        if (text.StartsWith(Close, StringComparison.OrdinalIgnoreCase))
        {
            colors.TryPop(out _);
            return Close.Length;
        }
        if (!text.StartsWith(Open, StringComparison.OrdinalIgnoreCase))
            return 0;
        var end = text.IndexOf('>');
        if (end < 0 || !Color.TryParse(text[Open.Length..end].Trim('"'), out var color))
            return 0;
        colors.Push(color);
        return end + 1;
    }
}
