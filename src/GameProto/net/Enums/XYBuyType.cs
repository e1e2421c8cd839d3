namespace net;

/// <summary>What more tries on the road are paid with.</summary>
public enum XYBuyType : byte
{
    ByTally = 1,
    ByMoney = 2,
}
