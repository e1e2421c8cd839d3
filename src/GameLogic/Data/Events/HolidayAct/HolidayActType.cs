namespace GameLogic;

/// <summary>Pages of the holiday activities.</summary>
public enum HolidayActType
{
    HolidayAct_CONSUME_GIFT = 0,
    HolidayAct_CHARGE_GIFT = 1,
    HolidayAct_LIANXU_CHARGE = 2,
    HolidayAct_FESTIVAL_EXCHANGE = 3,
    HolidayAct_LEVEL_LIMIT_GIFT = 4,
    HolidayAct_GALA_WATTOKEN = 5,
}
