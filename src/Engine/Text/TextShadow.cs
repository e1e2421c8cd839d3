using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A copy of every glyph behind the text, moved by `Offset`.</summary>
public class TextShadow : Component, IMeshEffect
{
    static readonly List<Corner> copies = [];
    Color color = new(0, 0, 0, 0.5f);
    Vector2 offset = new(1, -1);

    public Color Color
    {
        get => color;
        set
        {
            if (color != value)
            {
                color = value;
                Changed();
            }
        }
    }
    public Vector2 Offset
    {
        get => offset;
        set
        {
            if (offset != value)
            {
                offset = value;
                Changed();
            }
        }
    }

    void IMeshEffect.Modify(Quads quads)
    {
        copies.Clear();
        AddCopies(quads.Corners, copies);
        copies.AddRange(quads.Corners);
        quads.Corners.Clear();
        quads.Corners.AddRange(copies);
    }

    private protected virtual void AddCopies(List<Corner> glyphs, List<Corner> into) => AddCopy(glyphs, into, offset);

    private protected void AddCopy(List<Corner> glyphs, List<Corner> into, Vector2 by)
    {
        foreach (ref readonly var glyph in CollectionsMarshal.AsSpan(glyphs))
        {
            var corner = glyph;
            corner.Position += new Vector3(by, 0);
            corner.Color = color with { A = color.A * glyph.Color.A };
            into.Add(corner);
        }
    }

    protected override void OnEnable() => Changed();

    protected override void OnDisable() => Changed();

    void Changed() => Node?.Get<Graphic>()?.Rebuild();
}

/// <summary>
/// An edge all round the letters, as wide as `Offset`. Quads that
/// are no longer one for each character get four copies instead.
/// </summary>
public sealed class TextOutline : TextShadow
{
    internal float Width => MathF.Max(MathF.Abs(Offset.X), MathF.Abs(Offset.Y));

    private protected override void AddCopies(List<Corner> glyphs, List<Corner> into)
    {
        if (Node.Get<Text>()?.AddStrokes(CollectionsMarshal.AsSpan(glyphs), Width, Color, into) == true)
            return;
        into.Clear();
        var (x, y) = (Offset.X, Offset.Y);
        AddCopy(glyphs, into, new(x, y));
        AddCopy(glyphs, into, new(x, -y));
        AddCopy(glyphs, into, new(-x, y));
        AddCopy(glyphs, into, new(-x, -y));
    }
}
