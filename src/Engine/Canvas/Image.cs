namespace Engine;

/// <summary>Cover: fills its rectangle in its own proportions; what does not fit is cut off on both sides.</summary>
public enum ImageKind
{
    Simple,
    Sliced,
    Tiled,
    Filled,
    Cover,
}

public enum FillWay
{
    Right,
    Left,
    Up,
    Down,
    Clockwise,
    CounterClockwise,
}

/// <summary>
/// A sprite in a rectangle; without one the rectangle in its
/// colour. A sliced one that is filled in part keeps both its ends.
/// </summary>
public class Image : Graphic
{
    Sprite? sprite,
        instead;
    ImageKind kind;
    float fill = 1;
    FillWay way;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            sprite = value;
            Rebuild();
        }
    }

    public ImageKind Kind
    {
        get => kind;
        set
        {
            if (kind == value)
                return;
            kind = value;
            Rebuild();
        }
    }
    public float Fill
    {
        get => fill;
        set
        {
            if (fill == value)
                return;
            fill = value;
            Redraw();
        }
    }
    public FillWay Way
    {
        get => way;
        set
        {
            if (way == value)
                return;
            way = value;
            Redraw();
        }
    }

    /// <summary>Shown in place of the sprite, as long as a widget says so.</summary>
    internal Sprite? Instead
    {
        get => instead;
        set
        {
            if (ReferenceEquals(instead, value))
                return;
            instead = value;
            Redraw();
        }
    }

    protected override Texture? Picture => (instead ?? sprite)?.Texture;

    public void NativeSize()
    {
        if (sprite == null)
            return;
        Node.AnchorHigh = Node.AnchorLow;
        Node.ExtraSize = sprite.Size;
    }

    public override Vector2 Preferred(float width)
    {
        if (sprite == null)
            return default;
        return kind is ImageKind.Simple or ImageKind.Filled
            ? sprite.Size
            : new(sprite.Border.X + sprite.Border.Z, sprite.Border.Y + sprite.Border.W);
    }

    protected override void Build(Quads quads)
    {
        var rect = Node.Rect;
        if (rect.W <= 0 || rect.H <= 0)
            return;
        var shown = instead ?? sprite;
        if (kind == ImageKind.Filled)
            Filling.Build(quads, rect, shown, Color, Math.Clamp(fill, 0, 1), way);
        else if (shown is null)
            Slices.Quad(quads, Filling.Part(rect, fill, way), default, Color);
        else if (kind == ImageKind.Sliced)
            Slices.Build(quads, Filling.Part(rect, fill, way), shown, Color);
        else if (kind == ImageKind.Tiled)
            Slices.Tile(quads, rect, shown, Color);
        else if (kind == ImageKind.Cover)
            Slices.Cover(quads, rect, shown, Color);
        else
            Slices.Whole(quads, rect, shown, Color);
    }
}
