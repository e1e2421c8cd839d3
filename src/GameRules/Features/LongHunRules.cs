namespace ResDef;

/// <summary>What a piece of dragon gear gives, and the next steps of the dragon and of what it wears.</summary>
public static class LongHunRules
{
    public const byte Prefixes = 4;

    /// <param name="reforged">By quality and prefix.</param>
    /// <param name="tempered">By stars.</param>
    public static IEnumerable<ResAttrImpactData> Gives(LongHunEquipConfig? row, float reforged, float tempered, uint level) =>
        (row?.ImpactData ?? [])
            .Where(attr => attr.DataType != 0)
            .Select(attr => new ResAttrImpactData
            {
                DataType = (short)attr.DataType,
                AddType = (byte)attr.AddType,
                Value = (1 + tempered) * ((1 + reforged) * attr.Value + attr.LvAddValue * level),
            });

    public static Step Grow(LongHunLvUpConfig? row, LongHunLvUpConfig? next, int hero) =>
        new(
            next != null,
            hero > row?.MinPlayerLv,
            Price.Of(CurrencyType.CURRENCY_LONGSHI, row?.NeedItemCnt ?? 0, (CurrencyType)(row?.MoneyType ?? 0), row?.MoneyNum ?? 0)
        );

    /// <summary>Gear never outgrows the dragon.</summary>
    public static Step Level(LongHunEquipUpLevelConfig? row, uint level, uint dragon) =>
        new(row != null, level < dragon, new(0, 0, (CurrencyType)(row?.MoneyType ?? 0), row?.MoneyNum ?? 0));

    public static Step Star(LongHunEquipUpStarLvConfig? next, uint dragon) =>
        new(
            next != null,
            dragon >= next?.MinLongHunLv,
            next?.LongHunEquipUpStarCostList[0] is { } cost
                ? new(cost.ItemID, cost.ItemCnt, (CurrencyType)next.CostMoneyType, next.CostMoneyCnt)
                : default
        );

    public static Step Reforge(LongHunEquipReforgeConfig? row, LongHunEquipReforgeConfig? next) =>
        new(next != null, true, new(0, 0, (CurrencyType)(row?.MoneyType ?? 0), row?.MoneyNum ?? 0));

    /// <summary>White gear is too plain for it.</summary>
    public static Step Refine(LongHunEquipReforgeConfig? row, bool hasExtras) =>
        new(row != null && hasExtras, row?.Quality > 1, new(0, 0, (CurrencyType)(row?.XiLianMoneyType ?? 0), row?.XiLianMoneyNum ?? 0));

    public static Step Engrave(LongHunEquipMingKeActiveCfg? row) =>
        new(row != null, true, new(row?.ActiveItemID ?? 0, row?.ActiveItemCnt ?? 0));

    public static Step Skill(LongHunSkillConfig? row, LongHunSkillConfig? next) =>
        new(next != null, true, new(row?.NeedItemID ?? 0, row?.NeedItemCnt ?? 0));

    /// <summary>After the best prefix comes the next quality.</summary>
    public static (byte Quality, byte Prefix) AfterReforging(byte quality, byte prefix) =>
        prefix < Prefixes ? (quality, (byte)(prefix + 1)) : ((byte)(quality + 1), (byte)1);
}
