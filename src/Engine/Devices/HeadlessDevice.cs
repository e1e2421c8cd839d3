namespace Engine;

/// <summary>Draws nothing; its fingers, keys and letters come from `Dev`.</summary>
sealed class HeadlessDevice : IDevice
{
    static readonly InputState nothing = new(false, new HashSet<Key>(), "", [], default, default, 0);

    public InputState Poll() => nothing;

    /// <summary>Perhaps a window is about to open.</summary>
    public void Draw(Camera camera, IReadOnlyList<DrawItem> sorted)
    {
        for (var i = 0; i < sorted.Count; i++)
            sorted[i].Picture?.Prepare();
    }

    public byte[]? Capture(Rect? part) => null;

    public void Present() { }

    public void Forget(Asset asset) { }

    public void ForgetGone() { }

    public int Play(SoundClip clip, bool loop, float from = 0, float pace = 1) => 0;

    public void Adjust(int voice, float volume, float side) { }

    public bool Playing(int voice) => false;

    public void Stop(int voice) { }
}
