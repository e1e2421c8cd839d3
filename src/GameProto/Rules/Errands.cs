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
    /// <summary>Below 0: so many times he still goes for nothing.</summary>
    public static int Price(int sent, int free, float price, float step) =>
        sent < free ? sent - free : (int)price + (sent - free) * (int)step;

    public static int Speed(int speed, int helpers, float bonus) => (int)((bonus / 100 * helpers + 1) * speed);

    /// <param name="seconds">Since he was sent, or paid last.</param>
    public static int Earned(int count, int speed, long seconds, float longest, float period) =>
        period <= 0 ? 0 : count * speed * (int)(Math.Min(seconds, (long)longest) / period);
}
