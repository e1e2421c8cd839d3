namespace GameLogic;

public sealed class AttrDisplayInfo
{
    public string attrName = "",
        strVal = "";
}

/// <summary>How attributes of the tables are read out.</summary>
public static class AttrHelper
{
    static readonly AttrStyle s_style = new(Percent: "0.####");

    /// <summary>null: there is no such attribute.</summary>
    public static AttrDisplayInfo? GetAttrDisplayInfo(ResAttrImpactData? attrImpactData)
    {
        if (attrImpactData == null || AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attrImpactData.DataType) is not { } row)
            return null;
        return new() { attrName = row.AttrName, strVal = s_style.Write(attrImpactData) };
    }

    public static AttrDisplayInfo? GetAttrDisplayInfo(int attrType, byte addType, float value) =>
        GetAttrDisplayInfo(Data(attrType, addType, value));

    /// <summary>It is not written "0".</summary>
    public static bool IsSomething(ResAttrImpactData attr) => attr.DataType != 0 && AttrStyle.Common.Cut(attr) != 0;

    public static ResAttrImpactData Data(int attrType, int addType, float value) =>
        new()
        {
            DataType = (short)attrType,
            AddType = (byte)addType,
            Value = value,
        };
}
