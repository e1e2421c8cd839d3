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

    /// <summary>Skills to begin a fight with. Others come as an answer; by then the choice may be over.</summary>
    protected static void Offers<W>(EventId<uint, int, int[]> show, EventId<uint, int, int[], int> refresh, EventId close)
        where W : SkillOfferWindow, new()
    {
        On(show, (gid, count, skills) => Ui.Open<W>(window => window.Init(gid, count, skills, 0)));
        On(refresh, (gid, count, skills, rerolls) => UISys.Mgr.GetWindow<W>()?.Init(gid, count, skills, rerolls));
        On(close, Ui.Close<W>);
    }

    protected static void On(EventId id, Action handler) => GameEvent.AddListener(id, handler);

    protected static void On<A>(EventId<A> id, Action<A> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B>(EventId<A, B> id, Action<A, B> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B, C>(EventId<A, B, C> id, Action<A, B, C> handler) => GameEvent.AddListener(id, handler);

    protected static void On<A, B, C, D>(EventId<A, B, C, D> id, Action<A, B, C, D> handler) => GameEvent.AddListener(id, handler);
}
