namespace ResDef;

/// <summary>Numbers of the tribal carnival that the server sets.</summary>
public enum TribalCarnivalParam
{
    RESIGN_DIAMOND_NUM = 100,
    DIAMOND_TO_LOTTERY = 101,
    LOTTERY_TO_MILESTONE = 102,
    MAX_LOTTERY_NUM = 103,
    DIAMOND_TO_SCORE = 104,
    SCORE_TO_GOLD = 105,
    LOTTERY_TO_GOLD = 106,
    LOTTERY_CURRENCY_TYPE = 107,
}
