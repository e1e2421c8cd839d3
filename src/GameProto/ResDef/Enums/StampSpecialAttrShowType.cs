namespace ResDef;

/// <summary>Grades of special stamp attributes.</summary>
public enum StampSpecialAttrShowType
{
    StampSpecialAttrShowTypeNone = 0,
    StampSpecialAttrShowTypeSS = 1,
    StampSpecialAttrShowTypeS = 2,
    StampSpecialAttrShowTypeA = 3,
    StampSpecialAttrShowTypeB = 4,
    StampSpecialAttrShowTypeMax = 5,
}
