namespace GameLogic;

/// <summary>Somebody who waits for a picture, until he has it or no longer wants it.</summary>
public sealed class ImageLoaderCallbackShell(Action<Sprite>? callback) : IDisposable
{
    Action<Sprite>? m_callback = callback;

    public void OnCallback(Sprite? sprite)
    {
        var waiting = m_callback;
        m_callback = null;
        if (sprite != null)
            waiting?.Invoke(sprite);
    }

    public void Dispose() => m_callback = null;
}
