namespace ResDef;

/// <summary>Kinds of weapon.</summary>
public enum WeaponType
{
    WeaponNone = 0,
    WeaponJian = 1,
    WeaponNu = 2,
    WeaponShan = 3,
    WeaponFeiDao = 4,
    WeaponJianNew = 6,
    WeaponNuNew = 7,
    WeaponShanNew = 8,
    WeaponFeiDaoNew = 9, // there is no 5
}
