/*
 * Finds martial arts by ID and their level rows by a 64-bit key made of ID and level, and combines
 * the two into a description.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Martial arts and their levels.</summary>
public sealed class WuXueConfigMgr : Singleton<WuXueConfigMgr>
{
    readonly ResDictionary<uint, WuXueBaseConfig> m_wuxueBaseConfigDic = new(row => (uint)row.WuXueID);
    readonly ResDictionary<ulong, WuXueLevelUpConfig> m_wuxueLevelUpConfigDic = new(row => Make64Key(row.ID, row.Level));

    public WuXueBaseConfig? GetWuXueConfigByWuXueID(uint wuXueId) => m_wuxueBaseConfigDic[wuXueId];

    public WuXueLevelUpConfig? GetWuXueLevelUpConfigByIdAndLv(uint wuXueLvUpId, uint lv) =>
        m_wuxueLevelUpConfigDic[Make64Key(wuXueLvUpId, lv)];

    public ResDictionary<uint, WuXueBaseConfig> GetWuXueBaseCfg() => m_wuxueBaseConfigDic;

    /// <summary>The art's description with the value that it has at a level.</summary>
    public string GetWuXueDesc(uint wuXueId, uint lv)
    {
        // The art's ID also serves as the ID of its level rows; if either row is missing, the text
        // is empty.
        if (GetWuXueConfigByWuXueID(wuXueId) is not { } art || GetWuXueLevelUpConfigByIdAndLv(wuXueId, lv) is not { } level)
            return "";
        // Only the first impact goes into the text.
        var impact = level.ImpactData[0];
        // A type other than absolute shows as a percentage. The attribute table is asked only for
        // absolute values, which are percentages when their attribute is flagged so.
        bool percent =
            impact.AddType != (int)ActorAttrAddType.ABSOLUTE_VAL
            || AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID(impact.DataType) is { IsShowPercent: 1 };
        // A share of 0.125 becomes 12.5%, while a plain 37.9 is rounded down to 37.
        string value = percent ? (impact.Value * 100).ToString("G7") + "%" : $"{Math.Floor(impact.Value):0}";
        return string.Format(art.Desc, value);
    }
}
