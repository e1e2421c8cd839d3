namespace ResDef;

/// <summary>Draws per request.</summary>
public enum AdvancedTreasureLotteryType
{
    ADVANCED_TREASURE_LOTTERY_ONCE = 1,
    ADVANCED_TREASURE_LOTTERY_FIVE = 5,
}
