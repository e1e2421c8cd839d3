namespace ResDef;

/// <summary>The five elements.</summary>
public enum FiveElemType
{
    FIVE_ELEM_TYPE_NONE = 0,
    FIVE_ELEM_TYPE_METAL = 1,
    FIVE_ELEM_TYPE_WOOD = 2,
    FIVE_ELEM_TYPE_WATER = 3,
    FIVE_ELEM_TYPE_FIRE = 4,
    FIVE_ELEM_TYPE_EARTH = 5,
    FIVE_ELEM_TYPE_MAX = 6,
}
