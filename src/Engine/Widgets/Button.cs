namespace Engine;

/// <summary>Without listeners the click goes on upward; switched off it is swallowed.</summary>
public class Button : Component, IPointerTarget
{
    bool interactable = true,
        tint = true,
        down;

    public Signal Clicked { get; } = new();
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            Look();
        }
    }

    /// <summary>Shows presses and being switched off: NAME-pressed and NAME-disabled where the atlas has them, else a tint.</summary>
    public bool Tint
    {
        get => tint;
        set
        {
            tint = value;
            Look();
        }
    }

    public virtual bool Takes(PointerKind kind, Pointer p) =>
        kind switch
        {
            PointerKind.Click => !interactable || Clicked.Count > 0,
            PointerKind.Enter or PointerKind.Exit => tint,
            _ => false,
        };

    public virtual void On(PointerKind kind, Pointer p)
    {
        if (kind == PointerKind.Click && interactable)
            Clicked.Raise();
        if (kind is not (PointerKind.Enter or PointerKind.Exit))
            return;
        down = kind == PointerKind.Enter && Pointers.PressedBelow(Node, p);
        Look();
    }

    /// <summary>The press became a drag of something else.</summary>
    internal void Release()
    {
        down = false;
        Look();
    }

    void Look()
    {
        if (Created && tint)
            PressLook.Show(Node, down, interactable);
    }

    private protected override void Switched(bool on)
    {
        down = false;
        Look();
    }
}
