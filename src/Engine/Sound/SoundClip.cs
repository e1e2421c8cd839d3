namespace Engine;

public sealed class SoundClip : Asset
{
    public float Length { get; internal set; }
}
