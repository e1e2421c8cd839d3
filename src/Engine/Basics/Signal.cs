namespace Engine;

/// <summary>An event whose listeners are guarded one by one and run in the order they were added.</summary>
public sealed class Signal<T>
{
    Listeners<Action<T>> listeners;

    public int Count => listeners.Count;

    public void Add(Action<T> f) => listeners.Add(f);

    public void Remove(Action<T> f) => listeners.Remove(f);

    public void Clear() => listeners.Clear();

    public void Raise(T value)
    {
        foreach (var listener in listeners.Current)
        {
            if (listener.Gone)
                continue;
            try
            {
                listener.Call(value);
            }
            catch (Exception e)
            {
                Log.Fault(e, "a listener");
            }
        }
    }
}

public sealed class Signal
{
    Listeners<Action> listeners;

    public int Count => listeners.Count;

    public void Add(Action f) => listeners.Add(f);

    public void Remove(Action f) => listeners.Remove(f);

    public void Clear() => listeners.Clear();

    public void Raise()
    {
        foreach (var listener in listeners.Current)
        {
            if (listener.Gone)
                continue;
            try
            {
                listener.Call();
            }
            catch (Exception e)
            {
                Log.Fault(e, "a listener");
            }
        }
    }
}

/// <summary>Copied when changed, so that a raise walks what was there when it began; `Gone` stops those removed meanwhile.</summary>
struct Listeners<T>
    where T : Delegate
{
    internal sealed class Listener(T call)
    {
        public readonly T Call = call;
        public bool Gone;
    }

    Listener[]? all;

    public readonly Listener[] Current => all ?? [];
    public readonly int Count => all?.Length ?? 0;

    public void Add(T f) => all = [.. Current, new Listener(f)];

    public void Remove(T f)
    {
        var at = Array.FindIndex(Current, l => l.Call.Equals(f));
        if (at < 0)
            return;
        Current[at].Gone = true;
        all = [.. Current[..at], .. Current[(at + 1)..]];
    }

    public void Clear()
    {
        foreach (var listener in Current)
            listener.Gone = true;
        all = null;
    }
}
