namespace ResDef;

/// <summary>Transformation parameters.</summary>
public enum BianShenFuncID
{
    FightBianShenCnt = 1,
    BianShenUnDeadBuffID = 2,
    StampMaxLevel = 3,
}
