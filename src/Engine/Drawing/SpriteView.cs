namespace Engine;

/// <summary>A sprite in the world: 100 sprite units are one world unit.</summary>
public sealed class SpriteView : Renderer
{
    const float Unit = 0.01f;
    readonly Mesh mesh = new();
    Sprite? sprite;
    Color color = Color.White;
    bool stale = true;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            sprite = value;
            stale = true;
        }
    }

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            stale = true;
        }
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (sprite == null || color.A <= 0)
            return;
        if (stale)
            Build(sprite);
        into.Add(Item(camera, mesh, MaterialAt(0), sprite.Texture, Node.World));
    }

    void Build(Sprite shown)
    {
        stale = false;
        mesh.Corners.Clear();
        var size = shown.Size * Unit;
        var (r, uv) = Slices.WithRoom(new(-size.X / 2, -size.Y / 2, size.X, size.Y), shown);
        mesh.AddQuad(new(r.X, r.Y), new(r.Right, r.Top), uv, color);
    }
}
