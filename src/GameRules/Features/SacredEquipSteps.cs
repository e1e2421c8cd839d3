namespace ResDef;

/// <summary>What a piece of sacred gear gives, and its next steps.</summary>
public static class SacredEquipSteps
{
    public const int MostAtOnce = 64;

    /// <summary>A better make lifts all that the piece gives of itself.</summary>
    public static IEnumerable<ResAttrImpactData> Gives(
        SacredEquipConfig? row,
        SacredEquipUpLevelConfig? level,
        SacredEquipSeriesConfig? series,
        float rate
    ) =>
        (row?.ImpactData ?? [])
            .Select(attr => (DataType: (int)attr.DataType, AddType: (int)attr.AddType, attr.Value))
            .Concat(
                (level?.ImpactData ?? [])
                    .Concat(series?.ImpactData ?? [])
                    .Select(attr => (DataType: (int)attr.DataType, AddType: (int)attr.AddType, attr.Value))
            )
            .Where(attr => attr.DataType != 0)
            .GroupBy(attr => (attr.DataType, attr.AddType))
            .Select(same => new ResAttrImpactData
            {
                DataType = (short)same.Key.DataType,
                AddType = (byte)same.Key.AddType,
                Value = (1 + rate) * same.Sum(attr => attr.Value),
            });

    /// <param name="most">By grade and quality.</param>
    public static Step Level(SacredEquipUpLevelConfig? row, SacredEquipUpLevelConfig? next, SacredEquipMaxUpLevelConfig? most) =>
        new(
            next != null,
            row?.Level < most?.MaxLevel,
            row?.Consume is [var gold, var ore, ..]
                ? Price.Of((CurrencyType)ore.MoneyType, ore.MoneyNum, (CurrencyType)gold.MoneyType, gold.MoneyNum)
                : default
        );

    public static Step Reforge(SacredReforgeDecomposeConfig? row, SacredReforgeDecomposeConfig? next) =>
        new(next != null, true, Price.Of((CurrencyType)(row?.MoneyType ?? 0), row?.MoneyNum ?? 0));

    /// <summary>Holes without a kind of stone do not exist; the first of the others is hole 1.</summary>
    public static SacredEquipOpenHoleConfig[] Holes(SacredEquipConfig? row) =>
        [.. (row?.OpenHoleList ?? []).Where(hole => hole.StoneType != 0)];
}
