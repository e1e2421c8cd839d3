namespace GameLogic;

/// <summary>What a button opens, and whether anything would open.</summary>
readonly record struct Door(Func<bool> Exists, Action Open)
{
    public static Door None => new(() => false, () => { });

    /// <summary>Whoever hears the event opens the window.</summary>
    public static Door Ask(EventId show) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show));

    public static Door Ask<A>(EventId<A> show, A a) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show, a));

    public static Door Ask<A, B>(EventId<A, B> show, A a, B b) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show, a, b));

    public static Door To<W>()
        where W : UIWindow, new() => new(() => true, () => Ui.Open<W>());
}
