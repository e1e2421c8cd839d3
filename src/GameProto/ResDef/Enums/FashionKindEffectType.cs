namespace ResDef;

/// <summary>Kinds of fashion effect that can be hidden.</summary>
public enum FashionKindEffectType
{
    EffectNone = 0,
    Horse = 1,
    Wing = 2,
    Cloth = 3,
    Weapon = 4,
    BianShen = 5,
    Spirit = 6,
}
