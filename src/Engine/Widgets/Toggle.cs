namespace Engine;

public sealed class Toggle : ValueWidget<bool>
{
    public ToggleSet? Group { get; set; }
    public Graphic? Mark { get; set; }
}

public sealed class ToggleSet : Component
{
    public bool AllowNone { get; set; }
}
