namespace net;

/// <summary>Ways to earn fireworks.</summary>
public enum YanHuaActGetItemType
{
    YANHUA_GET_ITEM_TYPE_SUB_STMA = 1,
    YANHUA_GET_ITEM_TYPE_BOSS = 2,
    YANHUA_GET_ITEM_TYPE_ZEVEVOVAV = 3,
}
