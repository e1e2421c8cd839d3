namespace GameLogic;

/// <summary>What data and windows ask about the logged-in role: what is open to it, what it has, what it can pay.</summary>
public static class Game
{
    /// <summary>The logged-in role.</summary>
    public static PlayerData? Me => DataCenterSys.Instance.CurPlayerData;

    public static bool IsOpen(ActivityType type) => ActivityDataMgr.Instance.IsActivtyOpen(type);

    /// <summary>Over, but what is left there can still be fetched.</summary>
    public static bool Lingers(ActivityType type) => ActivityDataMgr.Instance.IsActivityDelayDisappear((int)type);

    public static bool IsOpenOrLingers(ActivityType type) => ActivityDataMgr.Instance.IsActivtyOpenAndDelay((int)type);

    /// <param name="tip">Tells the player when it is not.</param>
    public static bool IsOpen(FuncType type, bool tip = false) => FuncOpenMgr.Instance.CheckFuncOpen(type, tip);

    /// <summary>null: not open, or without end.</summary>
    public static long? ActivityEnd(ActivityType type) =>
        ActivityDataMgr.Instance.GetActivityEntry(type)?.EndTime is > 0 and var end ? end : null;

    /// <summary>Past for one that is over, but lingers.</summary>
    public static long? EndOrOver(ActivityType type) =>
        ActivityEnd(type) ?? ActivityDataMgr.Instance.GetDelayActivityEntry((int)type)?.EndTime;

    /// <summary>How much of an item the role holds; money is an item too.</summary>
    public static long Have(uint item)
    {
        var money = (CurrencyType)ItemConfigMgr.Instance.GetCurrencyTypeByItemId(item);
        return money != 0 ? Me?.GetMoney(money) ?? 0 : ActorHelper.GetItemNum(item);
    }

    /// <summary>How many vouchers pay for goods; 0: they cost money.</summary>
    public static int Vouchers(uint goodsId) =>
        IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) ? ShopDataMgr.Instance.GetGoodInfo(goodsId)?.Coupon ?? 0 : 0;

    /// <summary>The item, or the one that stands for its currency.</summary>
    public static uint Thing(this Price price) =>
        price.Stuff == 0 ? price.Item : ItemConfigMgr.Instance.GetItemIdByCurrencyType(price.Stuff);

    /// <summary>True: the role has all that it costs.</summary>
    public static bool Pays(Price price) =>
        Have(price.Thing()) >= price.Count && (price.Sum <= 0 || Me?.GetMoney(price.Money) >= price.Sum);

    /// <summary>What buttons and red dots ask.</summary>
    public static bool Can(Step step) => step is { Exists: true, May: true } && Pays(step.Price);

    /// <summary>Several steps at once, and what they cost together: as many as the player can pay in the same coins, one at least.</summary>
    /// <param name="step">The one that comes after so many others.</param>
    public static (int Steps, Price Price) PriceOf(int most, Func<int, Step> step)
    {
        var all = step(0).Price;
        int steps = 1;
        for (; steps < most && step(steps) is { Exists: true, May: true, Price: var price }; steps++)
        {
            var more = all with { Count = all.Count + price.Count, Sum = all.Sum + price.Sum };
            if ((price.Item, price.Stuff, price.Money) != (all.Item, all.Stuff, all.Money) || !Pays(more))
                break;
            all = more;
        }
        return (steps, all);
    }
}
