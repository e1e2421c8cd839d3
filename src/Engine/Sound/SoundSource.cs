namespace Engine;

public sealed class SoundSource : Component
{
    public SoundClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }
    public bool Loop { get; set; }
    public MixGroup? Group { get; set; }
    public bool Playing => false;
    public void Play() { }
    public void Stop() { }
}
