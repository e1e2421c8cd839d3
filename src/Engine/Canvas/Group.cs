namespace Engine;

/// <summary>Fades all graphics below, and can let all touches on them through.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;
    public bool CatchesTouches { get; set; } = true;
}
