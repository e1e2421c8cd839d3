namespace GameLogic;

/// <summary>Where short news hide neither a title nor a face.</summary>
static class NewsRoom
{
    /// <summary>How far from the upper edge: the hub has room below its counters, and everywhere counters can wait.</summary>
    public const float OverCounters = 2,
        BelowCounters = 120;

    /// <summary>An answer still being waited for hides nothing for long.</summary>
    public static UIWindow? InUse =>
        UISys.Mgr.GetSortWindowList().LastOrDefault(window => window is { Visible: true, IsOnlySeen: false } and not WaitWindow);

    /// <summary>In the hub, but not in its shop, where the counters must be seen.</summary>
    public static bool HasTime =>
        InUse is GameMainUI hub && hub.GetCurPageIndex() != GameMainButton.BtnShop && !UnlockUIController.Instance.IsInProgress;

    /// <summary>Where there is nothing but sky below the counters, they stay in sight.</summary>
    public static float Top =>
        InUse is GameMainUI hub && hub.GetCurPageIndex() is GameMainButton.BtnChallenge or GameMainButton.BtnJiangHu
            ? BelowCounters
            : OverCounters;

    /// <summary>Where no counters are, titles and faces reach up to the edge.</summary>
    public static bool IsFull => InUse is SceneWindow { HasCounters: false };

    /// <summary>The power that the window in use shows, unless it has moved out of sight.</summary>
    public static Vector3? Power(Node screen)
    {
        if (InUse is not (SceneWindow or GameMainUI))
            return null; // tips tell the power of things
        foreach (var box in InUse.Root.AllBelow<UiBox>(hidden: false))
            if (
                box.Node.Name is "m_goPower" or "m_btnPower"
                && screen.ToLocal(box.Node.Position) is var at
                && Math.Abs(at.X) < screen.Rect.W / 2
            )
                return at;
        return null;
    }
}
