namespace GameLogic;

/// <summary>Kinds of goods in the shop, from top to bottom.</summary>
public enum ShopGroupType
{
    TYPE_NONE = 0,
    TYPE_GIFT_BAG = 1,
    TYPE_BOX = 2,
    TYPE_DIAMOND = 3,
    TYPE_GOLD = 4,
    TYPE_MAX = 5,
}
