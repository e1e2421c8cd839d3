namespace GameLogic;

public enum AdventurePageEnum
{
    None = 0,
    AdventurePage = 1, // dice board
    AdventureShopPage = 2,
    AdventureTaskPage = 3,
    AdventureGiftPage = 4,
    Max = 5,
}
