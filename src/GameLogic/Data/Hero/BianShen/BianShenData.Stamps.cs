namespace GameLogic;

// Stamps: what is set into a transformation, and what of the bag could be.
public sealed partial class BianShenData
{
    const uint StampSlots = 5;

    readonly Dictionary<uint, List<BianShenStoneMosaicConfig>> m_cfgTypeToStampDic = [];
    uint m_curBianshenType,
        m_selectSlotID;

    // ---- the choice on the stamp page

    public void SetCurBianshenType(uint type) => m_curBianshenType = type;

    public uint GetCurBianshenType() => m_curBianshenType;

    public void SetBianshenSelectStampSlotID(uint slotID) => m_selectSlotID = slotID;

    public uint GetBianshenSelectStampSlotID() => m_selectSlotID;

    // ---- what is set in

    public List<BianShenStoneMosaicConfig> GetStampSortLstByType(uint type)
    {
        if (!m_cfgTypeToStampDic.TryGetValue(type, out var slots))
            m_cfgTypeToStampDic[type] = slots = [
                .. Tables.GetBianShenStoneMosaicCfgLst().Where(row => row.BianShenType == type).OrderBy(row => row.SlotID),
            ];
        return slots;
    }

    /// <summary>Null for a transformation that the role does not own.</summary>
    public CSBianShenStoneEntry[]? GetStampInlayListByType(uint type) =>
        GetBianShenDataEntry(type) is { } entry ? [.. entry.StoneList.Take(entry.StoneCnt)] : null;

    public CSBianShenStoneEntry[]? GetCurStampInlayList() => GetStampInlayListByType(m_curBianshenType);

    public CSBianShenStoneEntry? GetStampInlayData(CSBianShenStoneEntry[]? dataLst, uint slotId) =>
        dataLst?.FirstOrDefault(stamp => stamp?.SlotID == slotId);

    public CSBianShenStoneEntry? GetCurStampInlayData(uint slotId) => GetStampInlayData(GetCurStampInlayList(), slotId);

    public CSBianShenStoneEntry? GetBianShenStoneEntryByStampID(uint stampID) =>
        GetCurStampInlayList()?.FirstOrDefault(stamp => stamp.StoneID == stampID);

    public bool CheckStampIsEquiped(uint stampID) => GetBianShenStoneEntryByStampID(stampID) != null;

    // ---- elements: one of each in a transformation

    public Dictionary<uint, uint> GetEquipedStampType(uint bianshenType) => Elements(GetStampInlayListByType(bianshenType), 0);

    /// <summary>Without the one to be replaced: the new one may have its element.</summary>
    public Dictionary<uint, uint> GetFilterStampType() =>
        Elements(GetCurStampInlayList(), GetCurStampInlayData(m_selectSlotID)?.StoneID ?? 0);

    static Dictionary<uint, uint> Elements(CSBianShenStoneEntry[]? stamps, uint without)
    {
        var elements = new Dictionary<uint, uint>();
        foreach (var stamp in stamps ?? [])
            if (stamp.StoneID != without && Tables.GetBianShenStoneAttrCfg(stamp.StoneID) is { } row)
                elements[row.StoneEleType] = 1;
        return elements;
    }

    // ---- better ones in the bag

    public bool CheckCanInlayStamp(BianShenInfo? info)
    {
        for (uint slot = 1; slot <= StampSlots; slot++)
            if (CheckCanInlayStampBySlotID(info, slot))
                return true;
        return false;
    }

    public bool CheckCanInlayStampBySlotID(BianShenInfo? info, uint slotID)
    {
        if (info == null || Game.Me?.EquipData is not { } bag)
            return false;
        if (Tables.GetBianShenStoneMosaicCfg(info.BianShenType, slotID) is not { } slot || info.StarLv < slot.MinLevel)
            return false;
        if (GetStampInlayData(GetStampInlayListByType(info.BianShenType), slotID) is not { } inlaid)
            return bag.GetAllStampInfos(0, 0, GetEquipedStampType(info.BianShenType)).Count > 0;
        return Tables.GetBianShenStoneAttrCfg(inlaid.StoneID) is { } row
            && bag.GetAllStampInfosByEleType(0, 0, row.StoneEleType).Exists(stamp => CheckHaveBetterSpecAttr(inlaid.StoneID, stamp.ItemID));
    }

    public bool CheckStampCanInlayBySlotID(uint bianshenType, uint SlotID, uint newStampID) =>
        GetStampInlayData(GetStampInlayListByType(bianshenType), SlotID) is not { } inlaid
        || CheckHaveBetterSpecAttr(inlaid.StoneID, newStampID);

    /// <summary>A higher level wins; at the same level, a better special attribute.</summary>
    public bool CheckHaveBetterSpecAttr(uint oldStampID, uint newStampID)
    {
        if (Tables.GetBianShenStoneAttrCfg(oldStampID) is not { } old || Tables.GetBianShenStoneAttrCfg(newStampID) is not { } fresh)
            return false;
        return fresh.StoneLevel != old.StoneLevel ? fresh.StoneLevel > old.StoneLevel : CheckHaveBetterSpecAttr(old, fresh);
    }

    public bool CheckHaveBetterSpecAttr(BianShenStoneAttrConfig oldStone, BianShenStoneAttrConfig newStone) =>
        WorstGrade(newStone) < WorstGrade(oldStone);

    /// <summary>1 is the best grade; nothing special at all ranks behind every grade.</summary>
    static int WorstGrade(BianShenStoneAttrConfig stone)
    {
        int worst = stone.SpecialAttrList.Max(bonus => (int)Tables.GetStampSpecAttrQuality((uint)bonus.DataType));
        return worst == 0 ? (int)StampSpecialAttrShowType.StampSpecialAttrShowTypeMax : worst;
    }
}
