namespace GameLogic;

/// <summary>The requests and pushes of one feature. It keeps no state of its own.</summary>
public abstract class NetModule<T> : DataCenterModule<T>
    where T : NetModule<T>, new()
{
    /// <inheritdoc cref="Net.On{M}"/>
    protected static void On<M>(Action<M> apply)
        where M : class, IMessage<M>, new() => Net.On(apply);

    /// <inheritdoc cref="Net.Request{R}"/>
    protected static void Request<R>(
        IRequest<R> request,
        Action<R>? ok = null,
        Action<bool>? done = null,
        bool awards = true,
        bool wait = true,
        Action? refused = null
    )
        where R : class, IMessage<R>, new() => Net.Request(request, ok, done, awards, wait, refused);

    protected static void Send(IMessage message) => Net.Send(message);
}
