namespace GameLogic;

public sealed class PlayerEquipData
{
    public void UpdateBagItemData(CSBagData data) { }
    public void UpdateEquipData(CSEquipData data, bool isNotify) { }
    public uint GetItemNum(uint itemId) => 0;
    public int GetItemCountByItemId(uint itemId) => 0;
}
