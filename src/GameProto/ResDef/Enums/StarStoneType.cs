namespace ResDef;

/// <summary>Kinds of star stone.</summary>
public enum StarStoneType
{
    StarStoneTypeSky = 1,
    StarStoneTypeEarth = 2,
    StarStoneTypeOcean = 3,
    StarStoneTypeChaos = 4,
    StarStoneTypeCommon = 5,
}
