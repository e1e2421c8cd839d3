namespace ResDef;

/// <summary>What a random skill grants.</summary>
public enum RandomSkillType
{
    AttachSkillIDType = 1,
    SubSkillIDType = 2,
    RewardIDType = 3,
    BuffIDType = 4,
}
