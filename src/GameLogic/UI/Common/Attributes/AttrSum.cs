namespace GameLogic;

/// <summary>Attributes of several rows added up: each kind once, in the order in which it first comes.</summary>
public static class AttrSum
{
    public static List<ResAttrImpactData> Of(params IReadOnlyList<ResAttrImpactData>?[] lists)
    {
        var sum = new List<ResAttrImpactData>();
        foreach (var attr in lists.SelectMany(list => list ?? []).Where(attr => attr.DataType != 0))
        {
            if (sum.Find(same => same.DataType == attr.DataType && same.AddType == attr.AddType) is { } known)
                known.Value += attr.Value;
            else
                sum.Add(
                    new()
                    {
                        DataType = attr.DataType,
                        AddType = attr.AddType,
                        Value = attr.Value,
                    }
                );
        }
        return sum;
    }

    /// <summary>The power in it; shares of something count nothing.</summary>
    public static long Worth(IEnumerable<ResAttrImpactData> attrs) =>
        (long)
            attrs
                .Where(attr => attr.AddType == (byte)ActorAttrAddType.ABSOLUTE_VAL)
                .Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType));
}
