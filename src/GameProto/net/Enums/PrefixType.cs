namespace net;

/// <summary>Grades of a prefix.</summary>
public enum PrefixType
{
    PREFIX_PUTONG = 1,
    PREFIX_CHUSE = 2,
    PREFIX_YOUXIU = 3,
    PREFIX_ZHUOYUE = 4,
}
