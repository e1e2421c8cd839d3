namespace ResDef;

/// <summary>Kinds of item.</summary>
public enum GoodsTypeDefine
{
    GOODS_TYPE_COMMON = 0,
    GOODS_TYPE_RES = 1,
    GOODS_TYPE_CONSUMABLE = 2,
    GOODS_TYPE_FOR_SHOW = 3,
    GOODS_TYPE_END = 4,
}
