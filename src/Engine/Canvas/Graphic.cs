using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Something with quads in a rectangle. The quads are kept until something they show changes.</summary>
public abstract class Graphic : Component, ISized
{
    readonly Quads quads = new();
    Color color = Color.White,
        shade = Color.White;
    Material? material;
    bool stale = true;

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            Redraw();
        }
    }

    public Material? Material
    {
        get => material;
        set
        {
            if (ReferenceEquals(material, value))
                return;
            material = value;
            Redraw();
        }
    }

    public bool CatchesTouches { get; set; } = true;

    protected virtual Texture? Picture => null;
    internal Texture? CurrentPicture => Picture;

    /// <summary>What a widget lays over the colour while it is pressed or off.</summary>
    internal Color Shade
    {
        get => shade;
        set
        {
            if (shade == value)
                return;
            shade = value;
            Node.DrawnBy?.Touch();
        }
    }

    /// <summary>Layout and mesh anew before this frame is drawn.</summary>
    public void Rebuild()
    {
        Redraw();
        Layout.Changed(Node);
    }

    /// <summary>The mesh alone, when the size cannot have changed.</summary>
    internal void Redraw()
    {
        stale = true;
        Node?.DrawnBy?.Touch();
    }

    protected abstract void Build(Quads quads);

    public virtual Vector2 Preferred(float width) => default;

    /// <summary>Of its corners, in own space.</summary>
    internal Vector2 Low { get; private set; }
    internal Vector2 High { get; private set; }

    /// <summary>Of its most opaque corner.</summary>
    internal float Alpha { get; private set; }

    internal ReadOnlySpan<Corner> Fresh()
    {
        if (stale)
        {
            stale = false;
            quads.Corners.Clear();
            try
            {
                Build(quads);
                foreach (var c in Node.Parts)
                    if (c is IMeshEffect effect && c.Running)
                        effect.Modify(quads);
            }
            catch (Exception e)
            {
                quads.Corners.Clear();
                Log.Fault(e, $"building {GetType().Name} '{Node.Path}'");
            }
            Measure();
        }
        return CollectionsMarshal.AsSpan(quads.Corners);
    }

    void Measure()
    {
        var (low, high, alpha) = (new Vector2(float.MaxValue), new Vector2(float.MinValue), 0f);
        foreach (ref readonly var corner in CollectionsMarshal.AsSpan(quads.Corners))
        {
            var at = new Vector2(corner.Position.X, corner.Position.Y);
            low = Vector2.Min(low, at);
            high = Vector2.Max(high, at);
            alpha = MathF.Max(alpha, corner.Color.A);
        }
        (Low, High, Alpha) = (low, high, alpha);
    }

    private protected override void Switched(bool on)
    {
        if (on)
            Canvas.Touch(Node);
        else
            Node.DrawnBy?.Touch();
    }
}
