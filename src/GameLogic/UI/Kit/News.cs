namespace GameLogic;

/// <summary>
/// Something that the player has not looked at yet. It bears a quiet mark, gone with the first look; a red dot means that
/// something can be taken.
/// </summary>
sealed record News(Func<bool> IsNew, Action Look)
{
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    /// <summary>New each day.</summary>
    /// <param name="only">While there is something to see.</param>
    public static News Daily(FuncType what, Func<bool>? only = null) => Daily((int)what, only);

    public static News Daily(ActivityType what, Func<bool> only) => Daily(-(int)what, () => Game.IsOpen(what) && only());

    static News Daily(int what, Func<bool>? only) =>
        new(() => !TimeUtil.IsToday(LookedAt(what)) && only?.Invoke() != false, () => Remember(what));

    /// <summary>New once in each run of an event.</summary>
    /// <param name="inside">Without this function there is no way to it yet.</param>
    public static News InRun(ActivityType activity, FuncType? inside = null) =>
        new(
            () =>
                Game.IsOpen(activity)
                && (inside is not { } func || Game.IsOpen(func))
                && LookedAt(-(int)activity) < (ActivityDataMgr.Instance.GetActivityEntry(activity)?.OpenTime ?? 1),
            () => Remember(-(int)activity)
        );

    /// <summary>The server says so until it hears of the look.</summary>
    public static News Marked(RedNodeType mark) =>
        new(() => RedNodeDataMgr.Instance.GetRedDataByType(mark), () => RedNodeDataMgr.Instance.ClearRedDataByType(mark, 0, true));

    /// <summary>An exchange shop has something that it did not have before.</summary>
    public static News GoodsOf(ExchangeShopType shop) =>
        new(
            () => RedNodeDataMgr.Instance.GetRedDataByTypeAndParam((uint)RedNodeType.RedNodeTypeExchangeShop, (uint)shop),
            () => RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeExchangeShop, (int)shop, true)
        );

    /// <summary>For the way to several: each goes with a look at itself.</summary>
    public static News Behind(params News[] all) => new(() => Array.Exists(all, static one => one.IsNew()), () => { });

    // entrances ask every second: numbers make no garbage
    static int LookedAt(int what) => Saved.Looks.GetValueOrDefault(what);

    static void Remember(int what)
    {
        Saved.Looks[what] = (int)TimeUtil.GetServerSeconds();
        Saved.Save();
    }
}

/// <summary>Something can be taken; or, quieter in the same place, something was not looked at yet.</summary>
public partial class RedDot
{
    /// <summary>Something can be taken.</summary>
    public bool Calls => Visible && !Selected;

    internal void Show(bool calls, News? news)
    {
        Selected = !calls;
        Show(calls || news?.IsNew() == true);
    }
}
