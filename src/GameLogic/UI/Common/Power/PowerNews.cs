namespace GameLogic;

/// <summary>Tells that the role has grown stronger, as soon as no other news is being read.</summary>
static class PowerNews
{
    const float Again = 0.3f;

    static GameTimer? s_wait;
    static ulong s_before,
        s_now;

    public static bool MayShow =>
        !UnlockUIController.Instance.IsInProgress && UISys.Mgr.GetWindowInUse() is { HoldsNews: false } && !NewsRoom.IsFull;

    public static void Tell(ulong before, ulong now)
    {
        if (GameTimer.IsNull(s_wait))
            s_before = before;
        s_now = now;
        if (MayShow)
            Show();
        else if (GameTimer.IsNull(s_wait))
            s_wait = GameTimerMgr.Instance.CreateUnscaleLoopTimer("power news", Again, Look);
    }

    static void Look()
    {
        if (Game.Me == null)
            Stop();
        else if (MayShow)
            Show();
    }

    static void Stop()
    {
        GameTimerMgr.Instance.DestroyTimer(s_wait);
        s_wait = null;
    }

    static void Show()
    {
        Stop();
        if (s_now > s_before)
            Ui.Open<FightChangeUI>(window => window.ShowFight(s_before, s_now));
    }
}
