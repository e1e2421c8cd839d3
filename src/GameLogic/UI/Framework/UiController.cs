namespace GameLogic;

/// <summary>Stands between a feature's logic and its windows for as long as the game runs.</summary>
public interface IUiController
{
    void RegUIMessage();
}

/// <summary>One line for each event that opens, refreshes or closes a window.</summary>
public abstract class UiController : IUiController
{
    public abstract void RegUIMessage();

    /// <summary>For fights outside the story.</summary>
    /// <param name="home">Who receives the player afterwards.</param>
    /// <param name="result">Shows how it ended; null: the common window does.</param>
    /// <param name="place">Where a victory is shown.</param>
    protected static void Fights(ChapterType type, Action home, Action<CSFinChapterRes>? result = null, Mood? place = null) =>
        BattleSys.Modes[type] = (home, result, place);

    protected static void On(EventId id, Action handler) => GameEvent.AddListener(id, handler);

    protected static void On<A>(EventId<A> id, Action<A> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B>(EventId<A, B> id, Action<A, B> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B, C>(EventId<A, B, C> id, Action<A, B, C> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B, C, D>(EventId<A, B, C, D> id, Action<A, B, C, D> handler) => GameEvent.AddListener(id, handler);
}
