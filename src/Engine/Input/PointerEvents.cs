namespace Engine;

public sealed class PointerEvents : Component, IPointerTarget
{
    readonly List<(PointerKind Kind, Action<Pointer> Call)> listeners = [];

    public void Add(PointerKind kind, Action<Pointer> f) => listeners.Add((kind, f));
    public void Clear() => listeners.Clear();

    public bool Takes(PointerKind kind, Pointer p)
    {
        foreach (var l in listeners)
            if ((l.Kind & kind) != 0) return true;
        return false;
    }

    public void On(PointerKind kind, Pointer p)
    {
        foreach (var l in listeners.ToArray())
        {
            if ((l.Kind & kind) == 0) continue;
            try { l.Call(p); }
            catch (Exception e) { Log.Fault(e, $"a pointer listener of '{Node.Path}'"); }
        }
    }
}
