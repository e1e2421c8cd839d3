using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A copy of every glyph behind the text, moved by `Offset`.</summary>
public class TextShadow : Component, IMeshEffect
{
    static readonly List<Corner> copies = [];
    Color color = new(0, 0, 0, 0.5f);
    Vector2 offset = new(1, -1);

    public Color Color { get => color; set { if (color != value) { color = value; Changed(); } } }
    public Vector2 Offset { get => offset; set { if (offset != value) { offset = value; Changed(); } } }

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

/// <summary>Copies all round the text; wide ones need those between the corners too, or the edge shows gaps.</summary>
public sealed class TextOutline : TextShadow
{
    const float Wide = 1.5f;

    private protected override void AddCopies(List<Corner> glyphs, List<Corner> into)
    {
        var (x, y) = (Offset.X, Offset.Y);
        var wide = MathF.Max(MathF.Abs(x), MathF.Abs(y)) > Wide;
        var diagonal = wide ? 0.75f : 1;
        for (var i = 0; i < 4; i++) AddCopy(glyphs, into, new((i & 1) == 0 ? x * diagonal : -x * diagonal, (i & 2) == 0 ? y * diagonal : -y * diagonal));
        if (!wide) return;
        AddCopy(glyphs, into, new(x, 0));
        AddCopy(glyphs, into, new(-x, 0));
        AddCopy(glyphs, into, new(0, y));
        AddCopy(glyphs, into, new(0, -y));
    }
}
