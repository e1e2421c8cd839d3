namespace net;

/// <summary>Kinds of item data; selects the detail.</summary>
public enum ItemType
{
    ITEM_GOODS = 1,
    ITEM_EQUIP = 2,
    ITEM_ALL = 3,
}
