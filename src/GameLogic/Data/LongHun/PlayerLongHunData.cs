namespace GameLogic;

public sealed class PlayerLongHunData
{
    public void UpdateEquipData(CSNotifyLongHunEquipData data) { }
    public void UpdateBagItemData(CSNotifyLongHunBagData data) { }
    public void UpdateLongHunData(CSNotifyLongHunData data) { }
    public void UpdateSkillData(CSNotifyLongHunSkillData data) { }
    public void UpdateEquipSkillData(CSNotifyLongHunEquipSkillData data) { }
    public void UpdateTaskData(CSNotifyLongHunTaskData data) { }
}
