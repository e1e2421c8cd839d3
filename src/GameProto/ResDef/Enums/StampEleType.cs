namespace ResDef;

/// <summary>Elements of stamps.</summary>
public enum StampEleType
{
    StampEleTypeNone = 0,
    StampEleTypeSky = 1,
    StampEleTypeEarth = 2,
    StampEleTypeOcean = 3,
    StampEleTypeChaos = 4,
    StampEleTypeMax = 5,
}
