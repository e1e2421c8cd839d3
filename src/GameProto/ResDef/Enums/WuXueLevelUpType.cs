namespace ResDef;

/// <summary>How a martial art rises.</summary>
public enum WuXueLevelUpType
{
    WuXueLevelUpNone = 0,
    CostGoldLevelUp = 1,
    ItemLevelUp = 2,
    DianCangLevelUp = 3,
}
