namespace ResDef;

public static class DanYaoRules
{
    /// <summary>What so many of an elixir give.</summary>
    /// <param name="more">What repetition adds to each attribute.</param>
    public static IEnumerable<ResAttrImpactData> Gives(DanYaoConfig row, uint count, SameDanYaoAttrAddConfig? more) =>
        row
            .AttrList.Select(
                (attr, i) =>
                    new ResAttrImpactData
                    {
                        DataType = attr.DataType,
                        AddType = attr.AddType,
                        Value = attr.Value * count * (1 + (more?.AddRate.ElementAtOrDefault(i) ?? 0)),
                    }
            )
            .Where(attr => attr.DataType != 0);
}
