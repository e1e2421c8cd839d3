namespace ResDef;

/// <summary>Kinds of stone for sacred equipment.</summary>
public enum SacredStoneType
{
    ViolenceStone = 1,
    ImmortalStone = 2,
    ToughStone = 3,
    ContractStone = 4,
}
