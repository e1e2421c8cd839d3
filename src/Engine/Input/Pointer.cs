namespace Engine;

[Flags]
public enum PointerKind
{
    Down = 1,
    Up = 2,
    Click = 4,
    Enter = 8,
    Exit = 16,
    DragStart = 32,
    Drag = 64,
    DragEnd = 128,
}

/// <summary>A finger, or the mouse with its button held (0).</summary>
public sealed class Pointer
{
    public int Id { get; internal init; }
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Node? Hit { get; internal set; }
    public Camera? Camera { get; internal set; }

    /// <summary>Where it lies, in the space of a node.</summary>
    internal Vector3? In(Node node) => Camera is null ? null : node.ToLocal(Camera.ToWorld(new(Position, 0)));
}

public interface IPointerTarget
{
    bool Takes(PointerKind kind, Pointer p);
    void On(PointerKind kind, Pointer p);
}
