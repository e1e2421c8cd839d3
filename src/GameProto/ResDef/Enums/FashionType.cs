namespace ResDef;

/// <summary>Kinds of fashion; 101 to 106 frames of equipment slots.</summary>
public enum FashionType
{
    FashionTypeNone = 0,
    WeaponFashionSwordType = 1,
    WeaponFashionBowType = 2,
    WeaponFashionFanType = 3,
    WeaponFashionFlyCutterType = 4,
    WingFashionType = 97,
    HorseFashionType = 98,
    ClothFashionType = 99,
    WeaponFrameFashionType = 101,
    RingFrameFashionType = 102,
    ClothFrameFashionType = 103,
    NecklaceFrameFashionType = 104,
    TrousersFrameFashionType = 105,
    ShoeFrameFashionType = 106,
    TypeNum = 13,
}
