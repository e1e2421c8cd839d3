using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Prices that rise with each purchase.</summary>
static class Prices
{
    /// <summary>Beyond the last step the price stays.</summary>
    public static LadderPriceConfig? Step(Tables tables, int priceId, long number) =>
        tables.Rows<LadderPriceConfig>().Where(row => row.PriceID == priceId && row.Num <= number).MaxBy(row => row.Num);

    /// <summary>One more try, refill or refresh: so many a day, each at the next price.</summary>
    public static Refusal Buy(Role role, Tables tables, int priceId, string what, long most)
    {
        long bought = role.Counts.Today(what);
        if (bought >= most)
            return Refusal.NoneLeft;
        if (!Pay(role, Step(tables, priceId, bought + 1)))
            return Refusal.NotEnough;
        role.Counts.Add(what);
        return Refusal.None;
    }

    /// <summary>What has no price is not for sale.</summary>
    public static bool Pay(Role role, LadderPriceConfig? step) =>
        step != null && role.Pay((CurrencyType)step.CurrencyType, step.CurrencyNum);
}
