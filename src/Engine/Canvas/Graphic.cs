namespace Engine;

public abstract class Graphic : Component, ISized
{
    public Color Color { get; set; } = Color.White;
    public Material? Material { get; set; }
    public bool CatchesTouches { get; set; } = true;
    protected virtual Texture? Picture => null;
    /// <summary>Layout and mesh anew in phase 8.</summary>
    public void Rebuild() { }
    protected abstract void Build(Quads quads);
    Vector2 ISized.Preferred(float width) => PreferredSize(width);
    private protected virtual Vector2 PreferredSize(float width) => default;
}
