namespace Engine;

/// <summary>Plays clips on the nodes below, by a controller's states or one by one.</summary>
public sealed class Animator : Component, IMoved
{
    public AnimController? Controller { get; set; }
    public IReadOnlyList<AnimClip> Clips { get; set; } = [];
    public float Speed { get; set; } = 1;
    bool IMoved.Late => false;

    public float? Length(string clip) => null;
    public void Rebind() { }
    public void Advance(float seconds) { }
    public void Set(int id, bool v) { }
    public void Set(int id, int v) { }
    public void Set(int id, float v) { }
    public void Trigger(int id) { }
    public void ResetTrigger(int id) { }
    public void Play(int state, bool restart = true) { }
    public void Play(AnimClip clip, float speed = 1, float at = 0) { }
    public void Stop() { }
}
