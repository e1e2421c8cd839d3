namespace net;

/// <summary>Shops.</summary>
public enum ShopTypeEnum
{
    SHOP_TYPE_HOT = 1,
    SHOP_TYPE_EQUIP = 2,
    SHOP_TYPE_PET = 3,
    SHOP_TYPE_HUNT = 4,
    SHOP_TYPE_GONGFA = 5,
    SHOP_TYPE_ZHIGOU = 6,
    SHOP_TYPE_MYSTICAL = 7,
    SHOP_TYPE_LEAGUE = 8,
    SHOP_TYPE_LEAGUE_MAZE = 9,
    SHOP_TYPE_MAX = 10,
}
