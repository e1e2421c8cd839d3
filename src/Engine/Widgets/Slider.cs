namespace Engine;

public sealed class Slider : ValueWidget<float>
{
    float min,
        max = 1;
    Image? bar;
    Node? handle;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Value = Value;
            Show();
        }
    }
    public float Max
    {
        get => max;
        set
        {
            max = value;
            Value = Value;
            Show();
        }
    }

    /// <summary>Filled as far as the value goes.</summary>
    public Image? Bar
    {
        get => bar;
        set
        {
            bar = value;
            Show();
        }
    }
    public Node? Handle
    {
        get => handle;
        set
        {
            handle = value;
            Show();
        }
    }

    float Part => max > min ? (Value - min) / (max - min) : 0;

    public override bool Takes(PointerKind kind, Pointer p) =>
        kind switch
        {
            PointerKind.DragStart => Interactable && MathF.Abs(p.Position.X - p.Start.X) >= MathF.Abs(p.Position.Y - p.Start.Y),
            PointerKind.Click or PointerKind.Drag => true,
            _ => false,
        };

    public override void On(PointerKind kind, Pointer p)
    {
        if (!Interactable || p.In(Node) is not { } at)
            return;
        var rect = Node.Rect;
        if (rect.W > 0)
            Value = min + (max - min) * Math.Clamp((at.X - rect.X) / rect.W, 0, 1);
    }

    private protected override float Allowed(float wanted) => float.IsNaN(wanted) ? Value : MathF.Max(min, MathF.Min(wanted, max));

    private protected override void Show()
    {
        if (bar != null)
        {
            if (bar.Kind is ImageKind.Filled or ImageKind.Sliced)
                bar.Fill = Part;
            else if (bar.Node.HasRect)
                bar.Node.AnchorHigh = bar.Node.AnchorHigh with { X = bar.Node.AnchorLow.X + Part * (1 - bar.Node.AnchorLow.X) };
        }
        if (handle == null)
            return;
        handle.AnchorLow = handle.AnchorLow with { X = Part };
        handle.AnchorHigh = handle.AnchorHigh with { X = Part };
    }
}
