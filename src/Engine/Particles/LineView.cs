namespace Engine;

/// <summary>
/// A band along points. A recipe lends it a picture, and colour and width
/// that pass over its life; without one it looks like its material.
/// </summary>
public sealed class LineView : Renderer
{
    readonly Mesh mesh = new();
    Vector3[] points = [];
    ParticleRecipe? recipe;
    double born;
    int count;

    public ReadOnlySpan<Vector3> Points => points.AsSpan(0, count);
    public float Width { get; set; } = 0.1f;

    /// <summary>The points are world points, else points of the node.</summary>
    public bool InWorld { get; set; }

    public ParticleRecipe? Recipe
    {
        get => recipe;
        set
        {
            recipe = value;
            if (value is not null)
                Shared = [value.Material];
        }
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        if (this.points.Length < points.Length)
            this.points = new Vector3[Math.Max(points.Length, this.points.Length * 2)];
        points.CopyTo(this.points);
        count = points.Length;
    }

    private protected override void Switched(bool on) => born = Time.Now;

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        var age = recipe is null ? 0 : MathF.Min((float)(Time.Now - born) / recipe.Life.High, 1);
        var width = recipe?.SizeAt(age) ?? Width;
        if (count < 2 || width <= 0)
            return;
        var color = recipe?.ColorAt(age) ?? Color.White;
        var ahead = camera.Node.Forward;
        if (!InWorld)
            ahead = Node.DirToLocal(ahead);
        Ribbon.Build(mesh, Points, width, ahead, recipe?.Sprite?.Uv ?? Ribbon.Whole, color, color);
        into.Add(
            Item(
                camera,
                mesh,
                MaterialAt(0),
                recipe?.Sprite?.Texture ?? MaterialAt(0)?.GetTexture(Props.MainTex),
                InWorld ? Matrix4x4.Identity : Node.World
            )
        );
    }
}
