namespace ResDef;

/// <summary>How portraits, frames and bubbles are obtained.</summary>
public enum HeadActiveType
{
    HEAD_ACTIVE_TYPE_DEFAULT = 0,
    HEAD_ACTIVE_TYPE_MONEY = 1,
    HEAD_ACTIVE_TYPE_ITEM = 2,
    HEAD_ACTIVE_TYPE_FASHIONABLE_DRESS = 3,
    HEAD_ACTIVE_TYPE_RESIDENT = 9, // of one who lives in the world; nobody else can have it
}
