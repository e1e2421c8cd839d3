namespace Engine;

/// <summary>0..1 = offset / (content - viewport).</summary>
public sealed class ScrollBar : ValueWidget<float>
{
    ScrollView? view;

    public ScrollView? View
    {
        get => view;
        set
        {
            view?.Scrolled.Remove(Follow);
            view = value;
            view?.Scrolled.Add(Follow);
        }
    }

    public Node? Handle { get; set; }

    bool Vertical => view is not { Vertical: false };

    public override bool Takes(PointerKind kind, Pointer p) => kind is PointerKind.Click or PointerKind.DragStart or PointerKind.Drag;

    public override void On(PointerKind kind, Pointer p)
    {
        if (!Interactable || p.In(Node) is not { } at)
            return;
        var rect = Node.Rect;
        Value = Vertical ? (rect.Top - at.Y) / MathF.Max(1, rect.H) : (at.X - rect.X) / MathF.Max(1, rect.W);
    }

    void Follow(Vector2 part) => Value = Vertical ? part.Y : part.X;

    private protected override float Allowed(float wanted) => Math.Clamp(wanted, 0, 1);

    private protected override void Settled(bool silent)
    {
        if (view != null)
            view.Part = Vertical ? view.Part with { Y = Value } : view.Part with { X = Value };
    }

    private protected override void Show()
    {
        if (Handle == null)
            return;
        Handle.AnchorLow = Node.With(Handle.AnchorLow, Vertical, Vertical ? 1 - Value : Value);
        Handle.AnchorHigh = Node.With(Handle.AnchorHigh, Vertical, Vertical ? 1 - Value : Value);
    }
}
