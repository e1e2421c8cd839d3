namespace GameLogic;

/// <summary>What a role carries: six worn pieces, and the bag.</summary>
public sealed partial class PlayerEquipData
{
    // the same objects as long as the role lives: windows that hold one see what it becomes
    readonly GoodsInfo[] m_equipList = new GoodsInfo[(int)EquipPosDefine.EquipShoe + 1];
    readonly OrderedDictionary<uint, GoodsInfo> m_dictGidItemMaps = [];
    readonly Dictionary<uint, List<GoodsInfo>> m_dictCfgIDItemMaps = [];
    readonly HashSet<uint> m_dictNewEquipItem = [];
    uint m_dailyQiHunNum;
    int m_isClickEquipBtn = -1;

    public uint EquipFight { get; private set; }

    /// <summary>The server has opened the equipment.</summary>
    public bool IsUnLockGameMainUIEquip { get; private set; }

    public PlayerEquipData()
    {
        for (int i = 0; i < m_equipList.Length; i++)
        {
            m_equipList[i] = new();
            m_equipList[i].ClearData();
        }
    }

    /// <param name="needNotify">The logged-in role's own; somebody else's opens nothing.</param>
    public void UpdateEquipData(CSEquipData data, bool needNotify)
    {
        foreach (var slot in m_equipList.Skip(1))
            slot.ClearData();
        foreach (var item in data.EquipList.Take(data.EquipCnt))
            if (ItemConfigDataMgr.Instance.GetItemConfig(item.ItemID)?.EquipCfg is { } row)
                m_equipList[row.Type].UpdateData(item);
        (EquipFight, m_dailyQiHunNum) = (data.FightVal, data.DailyQiHunNum);
        m_fights.Clear();
        if (!needNotify)
            return;
        IsUnLockGameMainUIEquip = data.IsOpen != 0;
        if (IsUnLockGameMainUIEquip)
            GameEvent.Get<IEquipUI>().UnLockGameMainUIBtn(GameMainButton.BtnRole);
        Game.Me?.FashionData.UpdateCurWearWeaponFashionType(GetWornItemID(EquipPosDefine.EquipWeapon));
    }

    /// <summary>What changed; an empty stack is gone.</summary>
    /// <param name="isWhole">All there is, as after a login: what is not named has been used up meanwhile.</param>
    public void UpdateBagItemData(CSBagData data, bool isWhole = false)
    {
        if (isWhole)
        {
            var named = data.ItemData.Take(data.ItemCnt).Select(entry => entry.ItemGID).ToHashSet();
            foreach (uint gid in m_dictGidItemMaps.Keys.Where(gid => !named.Contains(gid)).ToArray())
                Remove(gid);
        }
        foreach (var entry in data.ItemData.Take(data.ItemCnt))
            Apply(entry);
        m_fights.Clear();
        GameTimerMgr.Instance.CreateOnceFrameTimer("OnUpdateBagItemData", GameEvent.Get<IEquipUI>().OnUpdateBagItemData);
    }

    void Apply(CSItemData entry)
    {
        if (entry.StackCnt == 0)
        {
            Remove(entry.ItemGID);
            return;
        }
        if (m_dictGidItemMaps.TryGetValue(entry.ItemGID, out var item))
            item.UpdateData(entry);
        else
        {
            var config = ItemConfigDataMgr.Instance.GetItemConfig(entry.ItemID);
            if (config == null || config == ItemConfigDataMgr.Instance.DefaultEmptyCfgData)
            {
                DLogger.EditorWarning("找不到ID为{0}的道具配置", entry.ItemID);
                return;
            }
            item = new();
            item.UpdateData(entry);
            m_dictGidItemMaps.Add(entry.ItemGID, item);
            if (item.ItemType == ItemType.ITEM_GOODS)
            {
                if (!m_dictCfgIDItemMaps.TryGetValue(entry.ItemID, out var stacks))
                    m_dictCfgIDItemMaps.Add(entry.ItemID, stacks = []);
                stacks.Add(item);
            }
        }
        if (item.ItemType == ItemType.ITEM_EQUIP)
            CheckGoodsItemIsNew(item);
    }

    void Remove(uint gid)
    {
        if (!m_dictGidItemMaps.Remove(gid, out var item))
            return;
        m_dictNewEquipItem.Remove(gid);
        if (m_dictCfgIDItemMaps.TryGetValue(item.ItemID, out var stacks) && stacks.Remove(item) && stacks.Count == 0)
            m_dictCfgIDItemMaps.Remove(item.ItemID);
    }

    // ---- equipment that nobody has looked at
    public void CheckGoodsItemIsNew(GoodsInfo? info)
    {
        if (info == null)
            return;
        if (info.IsNewGoods)
            m_dictNewEquipItem.Add(info.ItemGID);
        else
            m_dictNewEquipItem.Remove(info.ItemGID);
    }

    /// <summary>The mark goes when the server has sent the piece again.</summary>
    public void RemoveNewEquipItemGid(uint itemGid)
    {
        if (m_dictNewEquipItem.Contains(itemGid))
            EquipNetMgr.Instance.ReqReadEquipItem((int)itemGid);
    }

    public void RemoveAllNewEquipItemGid()
    {
        if (m_dictNewEquipItem.Count > 0)
            EquipNetMgr.Instance.ReqReadAllEquipItem();
    }

    /// <summary>Above 0: the hub's button has something new to show.</summary>
    public void SetIsClickEquipBtn(int val) => m_isClickEquipBtn = val;

    public int GetIsClickEquipBtn() => m_isClickEquipBtn;

    public bool CheckEquipBtnIsNew() => m_isClickEquipBtn > 0;

    // ---- how many
    public uint GetItemNum(uint itemId) =>
        GetItemTypeByItemId(itemId) == ItemType.ITEM_EQUIP ? GetEquipNum(itemId) : (uint)GetItemCountByItemId(itemId);

    public ItemType GetItemTypeByItemId(uint itemId) =>
        ItemConfigMgr.Instance.GetEquipCfg(itemId) != null ? ItemType.ITEM_EQUIP : ItemType.ITEM_GOODS;

    public int GetItemCountByItemId(uint itemId) => (int)(GetBagItemByItemID(itemId)?.Sum(stack => stack.ItemNum) ?? 0);

    public uint GetEquipNum(uint equipId) => (uint)m_dictGidItemMaps.Values.Concat(Worn).Count(item => item.ItemID == equipId);

    public int GetAllBagItemCnt() => m_dictGidItemMaps.Count;

    public uint GetDailyQiHunNum() => m_dailyQiHunNum;

    /// <summary>What taking things apart can bring in a day.</summary>
    public uint GetDailyDecomposeQiHun() =>
        Game.Me is { } me ? PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(me.Level)?.DailyMaxHunQi ?? 0 : 0;

    // ---- which
    IEnumerable<GoodsInfo> Worn => m_equipList.Skip(1).Where(slot => !GoodsInfo.IsNull(slot));

    /// <summary>Never null; an empty slot is a cleared item.</summary>
    public GoodsInfo GetEquippedEquipDataByPos(EquipPosDefine pos) => m_equipList[(int)pos];

    /// <summary>0: nothing is worn there.</summary>
    public uint GetWornItemID(EquipPosDefine pos) => m_equipList[(int)pos] is var piece && GoodsInfo.IsEquip(piece) ? piece.ItemID : 0;

    public List<GoodsInfo> GetEquippedData() => [.. Worn.Where(item => item.EquipPos != 0)];

    public bool CheckHasSameEquipEquippedByPos(EquipPosDefine pos) => Worn.Any(item => item.EquipPos == pos);

    public GoodsInfo? GetEquipItemDataByPos(EquipPosDefine pos) =>
        m_dictGidItemMaps.Values.FirstOrDefault(item => item.ItemType == ItemType.ITEM_EQUIP && item.EquipPos == pos);

    public List<GoodsInfo>? GetBagItemByItemID(uint itemId) => m_dictCfgIDItemMaps.GetValueOrDefault(itemId);

    /// <summary>Where some of it lie, as requests name it; 0: there is none.</summary>
    public uint GetStackOf(uint itemId) => GetBagItemByItemID(itemId)?.FirstOrDefault()?.ItemGID ?? 0;

    public List<GoodsInfo> GetAllBagItemDatas() => [.. m_dictGidItemMaps.Values];

    public List<GoodsInfo> GetItemListByType(ItemType type) => [.. m_dictGidItemMaps.Values.Where(item => item.ItemType == type)];

    public List<GoodsInfo> GetAllEquipDatas() => [.. GetItemListByType(ItemType.ITEM_EQUIP), .. Worn.Where(item => item.ItemGID != 0)];

    public GoodsInfo? GetItemDataByGID(uint itemGID, bool checkEquip)
    {
        if (m_dictGidItemMaps.TryGetValue(itemGID, out var item))
            return item;
        if (checkEquip)
            return Worn.FirstOrDefault(worn => worn.ItemGID == itemGID);
        return null;
    }
}
