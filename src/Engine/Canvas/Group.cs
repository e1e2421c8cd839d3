namespace Engine;

/// <summary>Fades all graphics below, and can let all touches on them through.</summary>
public sealed class Group : Component
{
    float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            if (Running)
                Canvas.TouchBelow(Node);
        }
    }

    public bool CatchesTouches { get; set; } = true;

    private protected override void Switched(bool on) => Canvas.TouchBelow(Node);
}
