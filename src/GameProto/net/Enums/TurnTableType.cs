namespace net;

/// <summary>Wheels of fortune.</summary>
public enum TurnTableType
{
    TURN_TABLE_TYPE_LUCKY = 1, // lucky wheel
    TURN_TABLE_TYPE_DAREN = 2, // expert wheel
    TURN_TABLE_TYPE_CHARGE = 3, // turns earned by buying diamonds
}
