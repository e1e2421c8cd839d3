namespace Engine;

public sealed class AnimClip : Asset
{
    public float Length { get; internal set; }
    public bool Loop { get; internal set; }
}
