namespace Engine;

/// <summary>All graphics below are drawn and touched only inside this rectangle.</summary>
public sealed class ClipArea : Component
{
}
