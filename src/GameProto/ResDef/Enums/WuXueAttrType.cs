namespace ResDef;

/// <summary>Attribute kinds of martial arts.</summary>
public enum WuXueAttrType
{
    WuXueAttrType_Lan = 1,
    WuXueAttrType_Zi = 2,
    WuXueAttrType_Cheng = 3,
}
