namespace GameLogic;

public sealed class PlayerEquipData
{
    readonly Dictionary<uint, CSItemData> m_bag = [];
    readonly Dictionary<uint, uint> m_counts = [];

    /// <summary>Stacks by their own id; an empty one is gone.</summary>
    public void UpdateBagItemData(CSBagData data)
    {
        foreach (var item in data.ItemData.Take(data.ItemCnt))
            if (item.StackCnt == 0) m_bag.Remove(item.ItemGID);
            else m_bag[item.ItemGID] = item.Keep();
        m_counts.Clear();
        foreach (var item in m_bag.Values) m_counts[item.ItemID] = m_counts.GetValueOrDefault(item.ItemID) + item.StackCnt;
        GameEvent.Get<IEquipUI>().OnUpdateBagItemData();
    }

    public void UpdateEquipData(CSEquipData data, bool isNotify) { }
    public uint GetItemNum(uint itemId) => m_counts.GetValueOrDefault(itemId);
    public int GetItemCountByItemId(uint itemId) => (int)GetItemNum(itemId);
}
