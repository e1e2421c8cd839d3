namespace Engine;

public enum LayoutKind { Row, Column, Grid }

public sealed class LayoutGroup : Component, ISized
{
    public LayoutKind Kind { get; set; }
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set; }
    public Vector2 Spacing { get; set; }
    public Align Align { get; set; }
    public Vector2 Cell { get; set; } = new(100);
    /// <summary>0: as many as fit.</summary>
    public int Columns { get; set; }
    /// <summary>Gives the children their preferred width.</summary>
    public bool SizeWidth { get; set; }
    public bool SizeHeight { get; set; }
    public Vector2 Preferred(float width) => default;
}
