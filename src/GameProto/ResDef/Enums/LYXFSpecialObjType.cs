namespace ResDef;

/// <summary>Objects of the ball game.</summary>
public enum LYXFSpecialObjType
{
    LYXF_SPECIALOBJ_ADDSPEEDGATE = 1,
    LYXF_SPECIALOBJ_LOWSPEEDGATE = 2,
    LYXF_SPECIALOBJ_COPYGATE = 3,
    LYXF_SPECIALOBJ_TRANSPORT = 4,
    LYXF_SPECIALOBJ_GOALGATE = 5,
    LYXF_SPECIALOBJ_FOOTBALL = 6,
}
