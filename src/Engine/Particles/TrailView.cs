namespace Engine;

/// <summary>A band along the way that its node took, fading towards its old end.</summary>
public sealed class TrailView : Renderer, IMoved
{
    const int Most = 64;
    const float Step = 0.2f;
    readonly Mesh mesh = new();
    readonly Vector3[] points = new Vector3[Most];
    readonly float[] ages = new float[Most];
    int count;

    public float Seconds { get; set; } = 0.5f;
    public float Width { get; set; } = 0.1f;
    bool IMoved.Late => true;

    public void Clear() => count = 0;

    public void Advance(float seconds)
    {
        if (seconds <= 0) return;
        var gone = 0;
        for (var i = 0; i < count; i++)
        {
            ages[i] += seconds;
            if (ages[i] > Seconds) gone = i + 1;
        }
        Drop(gone);
        var here = Node.Position;
        // the newest point rides with the node until it is a step away from the one before
        if (count >= 2 && Vector3.Distance(points[count - 2], here) < MathF.Max(Width * Step, 1e-4f)) count--;
        if (count == Most) Drop(1);
        (points[count], ages[count]) = (here, 0);
        count++;
    }

    private protected override void Switched(bool on) => Clear();

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (count < 2) return;
        Ribbon.Build(mesh, points.AsSpan(0, count), Width * Node.WorldScale.X, camera.Node.Forward, Ribbon.Whole, new(1, 1, 1, 0), Color.White);
        into.Add(Item(camera, mesh, MaterialAt(0), MaterialAt(0)?.GetTexture(Props.MainTex), Matrix4x4.Identity));
    }

    void Drop(int first)
    {
        if (first == 0) return;
        count -= first;
        Array.Copy(points, first, points, 0, count);
        Array.Copy(ages, first, ages, 0, count);
    }
}
