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
            if (ReferenceEquals(sprite, value)) return;
            sprite = value;
            stale = true;
        }
    }

    public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            stale = true;
        }
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (sprite == null || color.A <= 0) return;
        if (stale) Build(sprite);
        into.Add(Item(camera, mesh, MaterialAt(0), sprite.Texture, Node.World));
    }

    void Build(Sprite shown)
    {
        stale = false;
        mesh.Corners.Clear();
        var (size, room, uv) = (shown.Size, shown.Room, shown.Uv);
        var perUnit = new Vector2(uv.Z - uv.X, uv.W - uv.Y) / Vector2.Max(size, new(1e-3f));
        mesh.AddQuad(
            new Vector2(-size.X / 2 - room.X, -size.Y / 2 - room.W) * Unit, new Vector2(size.X / 2 + room.Z, size.Y / 2 + room.Y) * Unit,
            new(uv.X - room.X * perUnit.X, uv.Y - room.Y * perUnit.Y, uv.Z + room.Z * perUnit.X, uv.W + room.W * perUnit.Y), color);
    }
}
