namespace Engine;

public struct Corner
{
    public Vector3 Position;
    public Color Color;

    /// <summary>(0, 0) is the upper left corner of the picture.</summary>
    public Vector2 Uv;
    public Vector2 Uv1,
        Uv2;
}

/// <summary>Four corners each: upper left, upper right, lower right, lower left.</summary>
public sealed class Quads
{
    public List<Corner> Corners { get; } = [];
}

/// <summary>Beside a graphic: changes its quads after they are built, in component order.</summary>
public interface IMeshEffect
{
    void Modify(Quads quads);
}
