namespace Engine;

/// <summary>A text in the world, centred on its node.</summary>
public sealed class TextView : Renderer, IGlyphUser
{
    /// <summary>Drawn once at this size and scaled from there.</summary>
    const int DrawnSize = 32;

    readonly TextBlock block = new();
    readonly Mesh mesh = new();
    GlyphPage? page;
    string content = "";
    Color color = Color.White;
    float height = 0.3f;
    bool stale = true;

    public string Content
    {
        get => content;
        set
        {
            value ??= "";
            if (content == value)
                return;
            content = value;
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

    /// <summary>Of the letters, in units of the node.</summary>
    public float Height
    {
        get => height;
        set
        {
            if (height == value)
                return;
            height = value;
            stale = true;
        }
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (content.Length == 0)
            return;
        if (stale)
            Build();
        into.Add(Item(camera, mesh, MaterialAt(0), page?.Texture, Node.World));
    }

    void IGlyphUser.GlyphsMoved() => (page, stale) = (null, true);

    private protected override void Switched(bool on)
    {
        if (on)
            return;
        page?.Users.Remove(this);
        (page, stale) = (null, true);
    }

    void Build()
    {
        stale = false;
        block.Read(content, SystemFonts.Of(false), false, true);
        var lines = block.Break(float.PositiveInfinity);
        block.Arrange(height, 0, lines * TextBlock.LineHeight * height / 2, 0, 0.5f, TextBlock.LineHeight * height);
        mesh.Corners.Clear();
        page = GlyphQuads.Build(this, page, block, height, DrawnSize * GlyphAtlas.Density / height, color, null, 0, mesh.Corners);
    }
}
