namespace GameLogic;

public sealed class EventId(string name) : AnyEvent(name)
{
    public override Type[] Arguments => [];

    public override Delegate Bare(Action action) => action;
}

public sealed class EventId<A>(string name) : AnyEvent(name)
{
    public override Type[] Arguments => [typeof(A)];

    public override Delegate Bare(Action action) => (Action<A>)(_ => action());
}

public sealed class EventId<A, B>(string name) : AnyEvent(name)
{
    public override Type[] Arguments => [typeof(A), typeof(B)];

    public override Delegate Bare(Action action) => (Action<A, B>)((_, _) => action());
}

public sealed class EventId<A, B, C>(string name) : AnyEvent(name)
{
    public override Type[] Arguments => [typeof(A), typeof(B), typeof(C)];

    public override Delegate Bare(Action action) => (Action<A, B, C>)((_, _, _) => action());
}

public sealed class EventId<A, B, C, D>(string name) : AnyEvent(name)
{
    public override Type[] Arguments => [typeof(A), typeof(B), typeof(C), typeof(D)];

    public override Delegate Bare(Action action) => (Action<A, B, C, D>)((_, _, _, _) => action());
}
