namespace GameLogic;

public enum AdventurePageEnum
{
    None = 0,
    AdventurePage = 1, // dice board
    AdventureShopPage = 2, // exchange
    AdventureTaskPage = 3, // tasks
    AdventureGiftPage = 4, // gifts
    Max = 5,
}
