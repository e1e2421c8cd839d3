namespace ResDef;

/// <summary>Hell parameters.</summary>
public enum HellFuncIdDef
{
    HellLevelReRandSkillPriceID = 1,
    HellLevelRandomSkillTime = 2,
    HellLevelRandomSkillNum = 3,
}
