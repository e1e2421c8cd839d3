namespace GameLogic;

/// <summary>
/// The road between features that do not know each other: <c>GameEvent.Get&lt;IHuntUI&gt;().RefreshDanYaoPage()</c> raises
/// what <c>GameEvent.AddListener(IHuntUI_Event.RefreshDanYaoPage, ...)</c> hears.
/// </summary>
public static class GameEvent
{
    static readonly DEventMgr m_mgr = new();

    /// <summary>Handlers in place, for tests that look for forgotten ones.</summary>
    public static int Listeners => m_mgr.GetDispatcher().Listeners;

    public static void Init()
    {
        RegisterEventInterface_Logic.Register(m_mgr);
        RegisterEventInterface_UI.Register(m_mgr);
    }

    /// <summary>The sender of an event interface; null before <see cref="Init"/>.</summary>
    public static T Get<T>()
        where T : class => m_mgr.GetInterface<T>()!;

    public static bool AddListener(EventId eventType, Action handler) => Add(eventType, handler);

    public static bool AddListener<A>(EventId<A> eventType, Action<A> handler) => Add(eventType, handler);

    public static bool AddListener<A, B>(EventId<A, B> eventType, Action<A, B> handler) => Add(eventType, handler);

    public static bool AddListener<A, B, C>(EventId<A, B, C> eventType, Action<A, B, C> handler) => Add(eventType, handler);

    public static bool AddListener<A, B, C, D>(EventId<A, B, C, D> eventType, Action<A, B, C, D> handler) => Add(eventType, handler);

    /// <summary>For code that keeps handlers of many kinds; everyone else is safer with AddListener.</summary>
    public static bool Add(AnyEvent eventType, Delegate handler) => m_mgr.GetDispatcher().AddListener(eventType, handler);

    /// <summary>False: raising it would do nothing.</summary>
    public static bool IsHeard(AnyEvent eventType) => m_mgr.GetDispatcher().IsHeard(eventType);

    // for tables that name the event itself; everyone else raises it through its interface
    public static void Send(EventId eventType) => m_mgr.GetDispatcher().Send(eventType);

    public static void Send<A>(EventId<A> eventType, A a) => m_mgr.GetDispatcher().Send(eventType, a);

    public static void Send<A, B>(EventId<A, B> eventType, A a, B b) => m_mgr.GetDispatcher().Send(eventType, a, b);

    public static void RemoveListener(AnyEvent eventType, Delegate handler) => m_mgr.GetDispatcher().RemoveListener(eventType, handler);
}
