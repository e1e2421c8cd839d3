namespace ResDef;

/// <summary>What a picked item does.</summary>
public enum BeastTideCollectItemFuncType
{
    BeastTideAddExp = 1,
    BeastTideAddBuff = 2,
    BeastTideAddSkill = 3,
    BeastTideAddZhaoShi = 4,
    BeastTideAddBootys = 5,
    BeastTideAddRandomSkill = 6,
    BeastTideAddCiTie = 7,
}
