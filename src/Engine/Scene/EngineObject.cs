namespace Engine;

/// <summary>A node, a component or an asset. A dead one equals null.</summary>
public abstract class EngineObject
{
    static int last;

    private protected EngineObject() => Id = Interlocked.Increment(ref last);

    public int Id { get; }
    public virtual string Name { get; set; } = "";
    public bool Alive { get; internal set; } = true;

    /// <summary>At once, or after scaled seconds, which run on while the object is hidden.</summary>
    public static void Destroy(EngineObject? o, float delay = 0)
    {
        if (o == null)
            return;
        if (delay > 0)
            Later.Call(o, delay, () => Destroy(o));
        else
            o.Die();
    }

    /// <summary>Routines and tweens that end with this object.</summary>
    internal List<IProcess>? Guests;

    internal virtual void Die()
    {
        if (!Alive)
            return;
        Alive = false;
        if (Guests is null)
            return;
        foreach (var guest in Guests.ToArray())
            guest.HostDied();
        Guests = null;
    }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        var noA = a is null || !a.Alive;
        var noB = b is null || !b.Alive;
        return noA || noB ? noA && noB : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? o) => ReferenceEquals(this, o);

    public override int GetHashCode() => Id;

    public override string ToString() => $"{GetType().Name} '{Name}'";
}
