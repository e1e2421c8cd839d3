namespace Engine;

/// <summary>A different value raises `Changed` inside the setter, whoever sets it; an equal one raises nothing.</summary>
public abstract class ValueWidget<T> : Component, IPointerTarget
{
    T value = default!;
    bool interactable = true;

    public T Value
    {
        get => value;
        set => Take(value, silent: false);
    }

    public void SetSilently(T value) => Take(value, silent: true);

    public Signal<T> Changed { get; } = new();
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            if (Created)
                Show();
        }
    }

    public abstract bool Takes(PointerKind kind, Pointer p);
    public abstract void On(PointerKind kind, Pointer p);

    /// <summary>The nearest value that is allowed.</summary>
    private protected virtual T Allowed(T wanted) => wanted;

    /// <summary>The new value stands; others may have to follow before it is told.</summary>
    private protected virtual void Settled(bool silent) { }

    private protected virtual void Show() { }

    void Take(T wanted, bool silent)
    {
        wanted = Allowed(wanted);
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        value = wanted;
        Settled(silent);
        Show();
        if (!silent)
            Changed.Raise(wanted);
    }

    private protected override void Switched(bool on)
    {
        if (on)
            Show();
    }
}
