namespace Engine;

/// <summary>What a node asks of the group it lies in.</summary>
public sealed class LayoutItem : Component, ISized
{
    Vector2 size = new(-1),
        stretch;
    bool ignore;

    /// <summary>-1: not set.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            size = value;
            Changed();
        }
    }

    /// <summary>Share of the space left.</summary>
    public Vector2 Stretch
    {
        get => stretch;
        set
        {
            stretch = value;
            Changed();
        }
    }
    public bool Ignore
    {
        get => ignore;
        set
        {
            ignore = value;
            Changed();
        }
    }

    public Vector2 Preferred(float width) => size;

    void Changed()
    {
        if (Created)
            Layout.Changed(Node);
    }

    private protected override void Switched(bool on) => Layout.Changed(Node);
}
