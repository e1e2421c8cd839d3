namespace ResDef;

/// <summary>Kinds of stone.</summary>
public enum StoneType
{
    StoneTypeAttack = 1,
    StoneTypeDefense = 2,
    StoneTypeSupport = 3,
    StoneTypeCommon = 4,
}
