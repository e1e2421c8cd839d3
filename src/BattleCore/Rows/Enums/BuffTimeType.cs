namespace BattleCore;

/// <summary>How long a buff lasts.</summary>
public enum BuffTimeType
{
    BUFF_TIME_DURING = 0, // ends by timer
    BUFF_TIME_INFINIT = 1,
    BUFF_BIANSHEN_TYPE = 2, // until the transformation removes it
    BUFF_TRIGGER_STATUS = 3, // timer only from a later addition
}
