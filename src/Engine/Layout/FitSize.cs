namespace Engine;

/// <summary>This node takes its own preferred size.</summary>
public sealed class FitSize : Component
{
    public bool Width { get; set; }
    public bool Height { get; set; }
}
