namespace GameLogic;

/// <summary>Pages of the card window.</summary>
public enum QunYingLuType
{
    eQunYingPage = 0,
    eQunYingWine = 1,
    eQunYingBag = 2,
    eQunYingChange = 3,
}
