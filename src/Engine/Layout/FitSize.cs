namespace Engine;

/// <summary>This node takes its own preferred size.</summary>
public sealed class FitSize : Component
{
    bool width,
        height;

    public bool Width
    {
        get => width;
        set
        {
            width = value;
            Changed();
        }
    }
    public bool Height
    {
        get => height;
        set
        {
            height = value;
            Changed();
        }
    }

    void Changed()
    {
        if (Created)
            Layout.Changed(Node);
    }

    private protected override void Switched(bool on) => Layout.Changed(Node);
}
