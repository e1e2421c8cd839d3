namespace ResDef;

/// <summary>Operations of a gate.</summary>
public enum IslandAdvCalcType
{
    IA_CACLTYPE_NONE = 0,
    IA_CACLTYPE_ADD = 1,
    IA_CACLTYPE_SUB = 2,
    IA_CACLTYPE_MUL = 3,
    IA_CACLTYPE_DIV = 4,
}
