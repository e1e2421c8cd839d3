namespace GameLogic;

/// <summary>A martial art at one level, and what the next one asks for.</summary>
public sealed class WuXueLevelUpConfigData(uint id, uint level)
{
    public WuXueLevelUpConfig? LevelUpConfig => WuXueConfigMgr.Instance.GetWuXueLevelUpConfigByIdAndLv(id, level);

    public int WuXueLevelUpID => LevelUpConfig?.ID ?? 0;
    public int Level => LevelUpConfig?.Level ?? 0;
    public WuXueLevelUpType LevelUpType => (WuXueLevelUpType?)LevelUpConfig?.LevelUpType ?? WuXueLevelUpType.ItemLevelUp;
    public int NeedGoldNum => LevelUpConfig?.CostGoldNum ?? 0;
    public int CostItemID => LevelUpConfig?.CostItemID ?? 0;
    public int CostItemNum => LevelUpConfig?.CostItemNum ?? 0;
    public ResAttrImpactData[]? ImpactData => LevelUpConfig?.ImpactData;
    public int SkillID => LevelUpConfig?.SkillID ?? 0;
    public int BianShenID => LevelUpConfig?.BianShenID ?? 0;
    public int BianShenSkillPos => LevelUpConfig?.BianShenSkillPos ?? 0;

    /// <summary>-1: there is no next level.</summary>
    public int NeedRoleLevel =>
        WuXueConfigMgr.Instance.GetWuXueLevelUpConfigByIdAndLv((uint)WuXueLevelUpID, (uint)Level + 1)?.NeedRoleLevel ?? -1;
}
