namespace GameLogic;

/// <summary>What speaks to the player: texts, tips, questions, awards, windows and what is in them.</summary>
public static partial class Ui
{
    /// <summary>Opens a window or brings it forward, then calls init on it.</summary>
    public static void Open<W>(Action<W>? init = null, bool wait = false)
        where W : UIWindow, new() => UISys.Mgr.ShowWindowAsync(init, wait);

    public static void Close<W>()
        where W : UIWindow => UISys.Mgr.CloseWindow<W>();

    /// <summary>Also those of derived classes.</summary>
    public static void CloseAll<W>()
        where W : UIWindow
    {
        foreach (var window in UISys.Mgr.GetAllWindowList().OfType<W>().ToList())
            UISys.Mgr.CloseWindow(window);
    }

    public static void Tip(TextDefine id, params object[] args) => UISys.Mgr.ShowTipMsg(GetText(id, args));

    /// <param name="onceTag">Offers "do not ask again".</param>
    public static void Confirm(string text, Action yes, string? onceTag = null)
    {
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_content = text,
            m_showOnceTag = onceTag,
            m_defaultIsOn = false,
        };
        param.SetClickAction(1, yes);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    /// <summary>The reward window; an empty list shows nothing.</summary>
    public static void ShowAwards(CSBootyAwardList? awards, bool advert = false)
    {
        if (awards is { AwardItemCnt: > 0 })
            GameEvent.Get<ICommUI>().ShowGetRewardUI(awards, false, advert, AdType.AD_TYPE_SIGN);
    }

    public static void ShowRule(TextDefine text) => Open<ZevevOvavRuleUI>(w => w.InitContent(GetText(text)));

    /// <summary>True: stop, the tip is shown.</summary>
    public static bool Refuse(bool bad, TextDefine id, params object[] args)
    {
        if (bad)
            Tip(id, args);
        return bad;
    }

    /// <summary>In the system's browser, http and https only.</summary>
    public static void OpenLink(string url) => Device.Open(url);

    // ---- counted holds: what they stop goes on when the last one is disposed
    static readonly HashSet<Holder> s_battle = [],
        s_topEffects = [];

    public static IDisposable PauseBattle() => new Holder(s_battle);

    public static IDisposable HoldTopEffects() => new Holder(s_topEffects);

    public static bool BattlePaused => s_battle.Count > 0;
    public static bool TopEffectsHeld => s_topEffects.Count > 0;

    /// <summary>Those not disposed yet, for tests that look for forgotten ones.</summary>
    public static int Holds => s_battle.Count + s_topEffects.Count;

    sealed class Holder : IDisposable
    {
        readonly HashSet<Holder> m_all;

        public Holder(HashSet<Holder> all)
        {
            m_all = all;
            all.Add(this);
        }

        public void Dispose() => m_all.Remove(this);
    }
}
