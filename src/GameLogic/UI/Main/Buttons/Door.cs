using System.Reflection;

namespace GameLogic;

/// <summary>What a button opens, and whether there is such a thing in this game yet.</summary>
readonly record struct Door(Func<bool> Exists, Action Open)
{
    static readonly MethodInfo s_open = typeof(Ui).GetMethod(nameof(Ui.Open))!;

    /// <summary>Whoever hears the event opens the window.</summary>
    public static Door Ask(EventId show) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show));

    public static Door Ask<A>(EventId<A> show, A a) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show, a));

    public static Door Ask<A, B>(EventId<A, B> show, A a, B b) => new(() => GameEvent.IsHeard(show), () => GameEvent.Send(show, a, b));

    /// <summary>By the name of its class, which may come with a later version.</summary>
    public static Door Window(string name)
    {
        var open = typeof(UIWindow).Assembly.GetType($"{nameof(GameLogic)}.{name}") is { } window ? s_open.MakeGenericMethod(window) : null;
        return new(() => open != null, () => open?.Invoke(null, [null, false]));
    }
}
