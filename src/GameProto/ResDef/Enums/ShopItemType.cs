namespace ResDef;

/// <summary>Kinds of gold offer.</summary>
public enum ShopItemType
{
    SHOP_ITEM_TYPE_GOLD = 1,
    SHOP_ITEM_TYPE_ITEM = 2,
}
