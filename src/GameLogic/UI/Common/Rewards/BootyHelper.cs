using System.Diagnostics.CodeAnalysis;

namespace GameLogic;

/// <summary>Makes what windows show out of every form in which rewards come.</summary>
public static class BootyHelper
{
    /// <summary>The item that stands for a currency; 0 for other kinds.</summary>
    public static int GetItemIdByBootyItemType(BootyItemType type) => (int)ItemConfigMgr.Instance.GetItemIdByBootyItemType(type);

    public static BootyBaseShowData GetBaseShowData(CSBootyAwardItem srvData)
    {
        var shown = new BootyBaseShowData();
        shown.GenData(srvData);
        return shown;
    }

    [return: NotNullIfNotNull(nameof(cfg))]
    public static BootyBaseShowData? GetBaseShowData(BootyConfig? cfg)
    {
        if (cfg == null)
            return null;
        var shown = new BootyBaseShowData();
        shown.GenData(cfg);
        return shown;
    }

    public static BootyBaseShowData GetBaseShowData(uint itemId, int num, BootyItemType bType)
    {
        var shown = new BootyBaseShowData();
        shown.GenData(itemId, num, bType);
        return shown;
    }

    [return: NotNullIfNotNull(nameof(awardList))]
    public static BootyBaseShowDataList? GetBootyBaseShowDataList(CSBootyAwardList? awardList, bool isShowExp) =>
        awardList == null ? null : new() { List = [.. Shown(awardList, isShowExp).Select(GetBaseShowData)] };

    /// <summary>The awards that count, without experience unless it is asked for.</summary>
    public static IEnumerable<CSBootyAwardItem> Shown(CSBootyAwardList awards, bool withExp) =>
        awards.AwardItem.Take(awards.AwardItemCnt).Where(award => withExp || award.AwardItemType != (int)BootyItemType.BOOTY_ITEM_TYPE_EXP);
}
