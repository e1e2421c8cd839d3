namespace net;

/// <summary>Red flags of the bonds.</summary>
public enum XianYuanRedNodeType
{
    XIANYUAN_RED_NODE_TYPE_RECORD = 1,
    XIANYUAN_RED_NODE_TYPE_WEEK_RESET = 2,
}
