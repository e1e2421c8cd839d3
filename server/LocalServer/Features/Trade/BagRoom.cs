using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A bag that can be made larger for money, each time at the next price.</summary>
/// <param name="Most">What the client can hold.</param>
readonly record struct BagRoom(FuncIdDef Least, FuncIdDef Each, FuncIdDef Ladder, int Most)
{
    public int Size(Tables tables, int bought) => Math.Min(Most, (int)(tables.Param(Least) + bought * tables.Param(Each)));

    public Refusal Buy(Role role, Tables tables, int bought)
    {
        if (Size(tables, bought) >= Most || Prices.Step(tables, (int)tables.Param(Ladder), bought + 1) is not { } price)
            return Refusal.NoneLeft;
        return Prices.Pay(role, price) ? Refusal.None : Refusal.NotEnough;
    }
}
