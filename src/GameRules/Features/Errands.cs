namespace ResDef;

/// <summary>Rows of <see cref="SummonDispatchParamConfig"/>.</summary>
public enum ErrandParam
{
    Price = 1,
    PriceStep = 2,
    Period = 3,
    Helps = 4,
    HelperBonus = 5,
    Longest = 6,
    Places = 7,
}

/// <summary>What summons earn while they are out, and what it costs to send them.</summary>
public static class Errands
{
    /// <summary>Below 0: the number of free errands left.</summary>
    public static int Price(int sent, int free, float price, float step) =>
        sent < free ? sent - free : (int)price + (sent - free) * (int)step;

    /// <summary>Coins in each period. One helper more must be felt where little is paid, so only the sum is cut.</summary>
    /// <param name="bonus">Of each helper, in percent.</param>
    public static double Speed(int speed, int helpers, float bonus) => Math.Round((bonus * helpers + 100) * speed) / 100;

    /// <param name="seconds">Since the start or the last payout.</param>
    public static int Earned(int count, double speed, long seconds, float longest, float period) =>
        period <= 0 ? 0 : (int)(count * speed * (int)(Math.Min(seconds, (long)longest) / period));
}
