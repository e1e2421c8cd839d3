namespace GameLogic;

/// <summary>Pages of the beast window.</summary>
public enum SacredBeastUIPageType
{
    INVALID = 0,
    BASIC = 1,
    REALM = 2,
    WAKEUP = 3,
    MAX = 4,
}
