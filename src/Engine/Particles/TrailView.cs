namespace Engine;

/// <summary>A band along the way that its node took, fading towards its old end. A recipe lends it a picture, colour and width.</summary>
public sealed class TrailView : Renderer, IMoved
{
    const int Most = 64;
    const float Step = 0.2f;
    readonly Mesh mesh = new();
    readonly Vector3[] points = new Vector3[Most];
    readonly float[] ages = new float[Most];
    ParticleRecipe? recipe;
    Node? anchor;
    int count;

    public float Seconds { get; set; } = 0.3f;
    public float Width { get; set; } = 0.1f;
    bool IMoved.Late => true;

    public ParticleRecipe? Recipe
    {
        get => recipe;
        set
        {
            recipe = value;
            if (value is not null)
                (Shared, Width) = ([value.Material], value.SizeAt(0));
        }
    }

    /// <summary>The way is the one round this node, and goes along with it.</summary>
    public Node? Anchor
    {
        get => anchor;
        set
        {
            anchor = value;
            Clear();
        }
    }

    Vector3 Middle => anchor is { Alive: true } ? anchor.Position : default;

    public void Clear() => count = 0;

    public void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        var gone = 0;
        for (var i = 0; i < count; i++)
        {
            ages[i] += seconds;
            if (ages[i] > Seconds)
                gone = i + 1;
        }
        Drop(gone);
        var here = Node.Position - Middle;
        // the newest point rides with the node until it is a step away from the one before
        if (count >= 2 && Vector3.Distance(points[count - 2], here) < MathF.Max(Width * Step, 1e-4f))
            count--;
        if (count == Most)
            Drop(1);
        (points[count], ages[count]) = (here, 0);
        count++;
    }

    private protected override void Switched(bool on) => Clear();

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (count < 2)
            return;
        var color = recipe?.ColorAt(0) ?? Color.White;
        Ribbon.Build(
            mesh,
            points.AsSpan(0, count),
            Width * Node.WorldScale.X,
            camera.Node.Forward,
            recipe?.Sprite?.Uv ?? Ribbon.Whole,
            color with
            {
                A = 0,
            },
            color
        );
        into.Add(
            Item(
                camera,
                mesh,
                MaterialAt(0),
                recipe?.Sprite?.Texture ?? MaterialAt(0)?.GetTexture(Props.MainTex),
                Matrix4x4.CreateTranslation(Middle)
            )
        );
    }

    void Drop(int first)
    {
        if (first == 0)
            return;
        count -= first;
        Array.Copy(points, first, points, 0, count);
        Array.Copy(ages, first, ages, 0, count);
    }
}
