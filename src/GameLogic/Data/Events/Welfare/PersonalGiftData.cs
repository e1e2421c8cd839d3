namespace GameLogic;

/// <summary>A pack that holds what the player has chosen.</summary>
/// <param name="Price">In money, or in diamonds; 0: free.</param>
public sealed record PersonalGiftData(uint GiftID, string GoodName, uint Price, int LimitBuyCnt, int BuyCnt, ChoiceBox[] Boxes)
{
    public int Left => Math.Max(0, LimitBuyCnt - BuyCnt);
    public bool IsFree => Price == 0;

    /// <summary>Nothing is left to choose.</summary>
    public bool IsCanBuy => Boxes.All(box => box.Picked != 0);
}
