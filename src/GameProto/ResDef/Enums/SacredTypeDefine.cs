namespace ResDef;

/// <summary>Places of sacred equipment.</summary>
public enum SacredTypeDefine
{
    SacredEquipNone = 0,
    SacredHelmet = 1,
    SacredEarrings = 2,
    SacredGloves = 3,
    SacredBelt = 4,
}
