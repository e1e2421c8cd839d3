namespace ResDef;

/// <summary>Elements of dragon-soul stones.</summary>
public enum LongHunStoneType
{
    LongHunStoneTypeMetal = 1,
    LongHunStoneTypeWood = 2,
    LongHunStoneTypeWater = 3,
    LongHunStoneTypeFire = 4,
    LongHunStoneTypeEarth = 5,
}
