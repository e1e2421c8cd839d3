namespace ResDef;

/// <summary>Red-dot nodes known by name.</summary>
public enum RedDotDefine
{
    RedDotRootNode = 1000,
    RedDot1001 = 1001,
    RedDot1002 = 1002,
    RedDot1003 = 1003,
    RedDot1004 = 1004,
    RedDot1005 = 1005,
    RedDot1006 = 1006,
    RedDot1007 = 1007,
    RedDot2001 = 2001,
    RedDot2002 = 2002,
    RedDot2003 = 2003,
    RedDot2004 = 2004,
    RedDot2005 = 2005,
    RedDot3001 = 3001,
    RedDot3002 = 3002,
    RedDot3003 = 3003,
    RedDot3004 = 3004,
    RedDot3005 = 3005,
    RedDot4001 = 4001,
    RedDot4002 = 4002,
    RedDot4003 = 4003,
    RedDot4004 = 4004,
    RedDot4005 = 4005,
}
