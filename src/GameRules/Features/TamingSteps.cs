namespace ResDef;

/// <summary>The next level of taming, paid with what the pets have come to know of their master.</summary>
public static class TamingSteps
{
    public static Step Next(DomesticateLevelConfig? row, DomesticateLevelConfig? next, int hero) =>
        new(next != null, hero >= next?.MinRoleLv, new(0, 0, CurrencyType.CURRENCY_PET_DOMESTICATE, row?.NeedDomesticateVal ?? 0));
}
