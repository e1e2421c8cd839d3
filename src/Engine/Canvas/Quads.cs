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

    public void ToTriangles(List<Corner> six)
    {
        six.Clear();
        for (var i = 0; i + 3 < Corners.Count; i += 4)
        {
            six.Add(Corners[i]);
            six.Add(Corners[i + 1]);
            six.Add(Corners[i + 2]);
            six.Add(Corners[i + 2]);
            six.Add(Corners[i + 3]);
            six.Add(Corners[i]);
        }
    }

    public void FromTriangles(List<Corner> six)
    {
        Corners.Clear();
        for (var i = 0; i + 5 < six.Count; i += 6)
        {
            Corners.Add(six[i]);
            Corners.Add(six[i + 1]);
            Corners.Add(six[i + 2]);
            Corners.Add(six[i + 4]);
        }
    }
}

/// <summary>Beside a graphic: changes its quads after they are built, in component order.</summary>
public interface IMeshEffect
{
    void Modify(Quads quads);
}
