using GameLogic;

/// <summary>The events' senders are made once in a process, by whichever test comes first.</summary>
static class Senders
{
    static readonly object s_ready = Make();

    public static void Ready() => _ = s_ready;

    static object Make()
    {
        if (GameEvent.Get<IBattleUI>() == null)
            GameEvent.Init();
        return new();
    }
}
