namespace ResDef;

/// <summary>Places of equipment.</summary>
public enum EquipPosDefine
{
    EquipNone = 0,
    EquipWeapon = 1,
    EquipRing = 2,
    EquipCloth = 3,
    EquipNecklace = 4,
    EquipTrousers = 5,
    EquipShoe = 6,
}
