namespace Engine;

public enum ScrollWay { Free, Elastic, Clamped }

public sealed class ScrollView : Component, IPointerTarget
{
    public Node? Content { get; set; }
    public Node? Viewport { get; set; }
    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;
    public ScrollWay Way { get; set; } = ScrollWay.Elastic;
    public bool Inertia { get; set; } = true;
    public float Slowdown { get; set; } = 0.135f;
    public Signal<Vector2> Scrolled { get; } = new();
    public void Stop() { }
    public bool Takes(PointerKind kind, Pointer p) => false;
    public void On(PointerKind kind, Pointer p) { }
}
