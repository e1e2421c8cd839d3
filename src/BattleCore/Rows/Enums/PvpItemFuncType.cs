namespace BattleCore;

/// <summary>What a collected item gives.</summary>
public enum PvpItemFuncType
{
    AddExp = 1,
    AddBuff = 2,
    AddSkill = 3,
    AddZhaoShi = 4,
}
