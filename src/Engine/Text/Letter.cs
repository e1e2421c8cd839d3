namespace Engine;

/// <summary>One shown character of a text. Widths are parts of the type size, so that they hold at every size.</summary>
struct Letter
{
    public int Character;

    /// <summary>Where it stands in the written text, tags included.</summary>
    public int Index;
    public Face? Face;
    public ushort Glyph;
    public float Advance;
    public Vector2 Shift;

    /// <summary>Of the tag it stands in.</summary>
    public Color? Color;

    /// <summary>Where it was placed by `TextBlock.Arrange`: left end on the base line.</summary>
    public Vector2 Position;
    public int Line;

    public readonly bool Blank => Character is ' ' or '\n' or '\t' or 0x3000 or 0xA0;
}
