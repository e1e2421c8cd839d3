namespace ResDef;

/// <summary>Spirit parameters.</summary>
public enum SpiritFuncID
{
    FightSpiritCnt = 1,
}
