namespace Engine;

public sealed class PointerEvents : Component, IPointerTarget
{
    const PointerKind AnyDrag = PointerKind.DragStart | PointerKind.Drag | PointerKind.DragEnd;

    readonly List<(PointerKind Kind, Action<Pointer> Call)> listeners = [];

    public void Add(PointerKind kind, Action<Pointer> f) => listeners.Add((kind, f));

    public void Clear() => listeners.Clear();

    /// <summary>True for a handler of any of the three drag kinds: it captures the drag.</summary>
    public bool Takes(PointerKind kind, Pointer p)
    {
        if ((kind & AnyDrag) != 0)
            kind = AnyDrag;
        foreach (var l in listeners)
            if ((l.Kind & kind) != 0)
                return true;
        return false;
    }

    public void On(PointerKind kind, Pointer p)
    {
        foreach (var l in listeners.ToArray())
        {
            if ((l.Kind & kind) == 0)
                continue;
            try
            {
                l.Call(p);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"a pointer listener of '{Node.Path}'");
            }
        }
    }
}
