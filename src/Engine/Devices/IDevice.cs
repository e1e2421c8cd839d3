namespace Engine;

/// <summary>What draws, sounds and listens; the engine knows no more of the machine.</summary>
public interface IDevice
{
    InputState Poll();
    void Draw(Camera camera, IReadOnlyList<DrawItem> sorted);
    byte[]? Capture(Rect? part);
    void Present();
    void Forget(Asset asset);

    /// <summary>Frees what belongs to collected assets.</summary>
    void ForgetGone();

    /// <param name="from">Seconds from its beginning.</param>
    /// <param name="pace">1.03 is a little higher and shorter.</param>
    int Play(SoundClip clip, bool loop, float from = 0, float pace = 1);

    /// <param name="side">-1 is left, 1 right.</param>
    void Adjust(int voice, float volume, float side);
    bool Playing(int voice);
    void Stop(int voice);
}
