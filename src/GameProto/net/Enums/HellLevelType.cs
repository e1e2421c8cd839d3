namespace net;

/// <summary>Kinds of hell stage.</summary>
public enum HellLevelType
{
    HELL_LEVEL_TYPE_NONE = 0,
    HELL_LEVEL_TYPE_FIRE = 1,
    HELL_LEVEL_TYPE_METAL = 2,
    HELL_LEVEL_TYPE_WOOD = 3,
    HELL_LEVEL_TYPE_WATER = 4,
    HELL_LEVEL_TYPE_EARTH = 5,
    HELL_LEVEL_TYPE_BOSS = 6,
    HELL_LEVEL_TYPE_MAX = 7,
}
