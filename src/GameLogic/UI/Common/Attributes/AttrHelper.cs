namespace GameLogic;

public sealed class AttrDisplayInfo
{
    public string attrName = "", strVal = "";
}

/// <summary>How attributes of the tables are read out.</summary>
public static class AttrHelper
{
    static readonly AttrStyle s_style = new(Percent: "0.####");

    /// <summary>null: there is no such attribute.</summary>
    public static AttrDisplayInfo? GetAttrDisplayInfo(ResAttrImpactData? attrImpactData)
    {
        if (attrImpactData == null || AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID((int)attrImpactData.DataType) is not { } row) return null;
        return new() { attrName = row.AttrName, strVal = s_style.Write(attrImpactData) };
    }

    public static AttrDisplayInfo? GetAttrDisplayInfo(int attrType, byte addType, float value) => GetAttrDisplayInfo(Data(attrType, addType, value));

    public static ResAttrImpactData Data(int attrType, int addType, float value) => new() { DataType = (short)attrType, AddType = (byte)addType, Value = value };
}

static class AttrRows
{
    /// <summary>One row for each attribute; with the next level's, what it becomes.</summary>
    public static void FillAttrs(this Rows<EquipProTipItem> rows, IReadOnlyList<ResAttrImpactData>? now, IReadOnlyList<ResAttrImpactData>? next = null)
        => rows.Fill((now ?? next)?.Where(attr => attr.DataType != 0), (row, attr) =>
        {
            var info = AttrHelper.GetAttrDisplayInfo(attr);
            string? after = now == null ? null : AttrHelper.GetAttrDisplayInfo(next?.FirstOrDefault(other => other.DataType == attr.DataType && other.AddType == attr.AddType))?.strVal;
            row.m_textName.Set(info?.attrName ?? "");
            row.m_textValue.Set(now == null ? "0" : info?.strVal ?? "");
            row.m_imgArrow.Show(after != null || now == null);
            row.m_textChange.SetOrHide(now == null ? info?.strVal : after);
        });
}
