namespace Engine;

/// <summary>Something that arrives later: an asset, a scene, an answer from the web.</summary>
public class Request<T> : IWait
{
    volatile float progress;

    public Request() => Haste.Count(1);

    public bool Done { get; private set; }
    public float Progress
    {
        get => Done ? 1 : progress;
        internal set => progress = value;
    }
    public T? Result { get; private set; }
    public string? Error { get; private set; }
    public Signal<Request<T>> Finished { get; } = new();

    public void Cancel()
    {
        if (Done)
            return;
        (Error, Done) = ("cancelled", true);
        Haste.Count(-1);
        OnCancel();
    }

    internal virtual void OnCancel() { }

    /// <summary>Thread-safe; callbacks run on the main thread at the start of a later frame.</summary>
    internal void Settle(T? result, string? error = null) => App.Post(() => Finish(result, error));

    internal void Finish(T? result, string? error)
    {
        if (Done)
            return;
        (Result, Error, Done) = (result, error, true);
        Haste.Count(-1);
        Finished.Raise(this);
    }
}
