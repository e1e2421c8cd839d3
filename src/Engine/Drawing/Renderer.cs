namespace Engine;

/// <summary>Something drawn in the world or between the pictures of a window, at its own layer and order.</summary>
public abstract class Renderer : Component, IDrawn
{
    static readonly Material plain = new();
    Material?[] shared = [null];
    Material[]? own;

    public string SortingLayer { get; set; } = "Default";
    public int Order { get; set; }

    /// <summary>x min, y min, width, height in world units; null = none, empty = nothing drawn.</summary>
    public Rect? Clip { get; set; }

    public IReadOnlyList<Material?> Shared
    {
        get => shared;
        set
        {
            shared = [.. value];
            own = null;
        }
    }

    /// <summary>This renderer's copies, made at the first read.</summary>
    public Material[] Own => own ??= Array.ConvertAll(shared, m => m?.Clone() ?? new Material());

    internal override void Renew()
    {
        for (var i = 0; i < own?.Length; i++)
            own[i].TakeOver(shared[i] ?? plain);
    }

    internal Material? MaterialAt(int index)
    {
        Material?[] all = own ?? shared;
        return all.Length == 0 ? null : all[Math.Min(index, all.Length - 1)];
    }

    void IDrawn.Draw(Camera camera, List<DrawItem> into)
    {
        if (Clip is { } clip && (clip.W <= 0 || clip.H <= 0))
            return;
        Draw(camera, into);
    }

    private protected abstract void Draw(Camera camera, List<DrawItem> into);

    private protected DrawItem Item(Camera camera, Mesh mesh, Material? material, Texture? picture, in Matrix4x4 world) =>
        new(
            SortingLayer == "MapBackground" ? 0 : 1,
            Order,
            material?.Queue ?? 3000,
            int.MaxValue,
            camera.DepthOf(Node.Position),
            mesh,
            material,
            picture,
            world,
            Clip,
            this
        );
}
