namespace net;

/// <summary>What the special sale is seen with.</summary>
public enum SpecialSaleModelType
{
    Fashion = 1,
    Mount = 2,
    Wings = 3,
    Weapon = 4,
    Monster = 5,
    StillMonster = 6,
}
