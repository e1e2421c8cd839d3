namespace GameLogic;

/// <summary>What listeners hear. Its arguments belong to its type, so a handler that takes others does not compile.</summary>
public abstract class AnyEvent(string name)
{
    /// <summary>Valid for this run only; never 0.</summary>
    public readonly int Id = StringId.StringToHash(name);

    public string Name => name;
    public abstract Type[] Arguments { get; }

    /// <summary>A handler of this event that drops the arguments.</summary>
    public abstract Delegate Bare(Action action);

    public static implicit operator int(AnyEvent e) => e.Id;

    public override string ToString() => Name;
}
