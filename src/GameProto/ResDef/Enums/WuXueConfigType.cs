namespace ResDef;

/// <summary>Kinds of martial art.</summary>
public enum WuXueConfigType
{
    WuXueNone = 0,
    GongFa = 1,
    ZhaoShi = 2,
    JueXue = 3,
    DianCang = 4,
    WuXueConfigMax = 5,
}
