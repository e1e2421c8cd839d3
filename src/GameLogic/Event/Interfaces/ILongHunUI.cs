namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SetCurSelectLongHun", "ShowLongHunQualitySuitUI", "ShowWakeUpUI")]
public interface ILongHunUI
{
    void ShowLongHunUI(); // opens the dragon soul
    void PlayerLongHunDataChange(); // dragon soul stored
    void CloseLongHunAttrTipUI(); // closes the attribute tip
    void OnEquipReforgeSuccess(); // piece reforged
    void OnEquipMingKeSuccess(uint itemGid); // piece engraved
    void UpStarResult(bool success); // outcome of a star upgrade
    void RefreshLongHunNewEquipItem(); // new piece seen
    void ShowXiLianUI(uint itemGid); // opens the refining result
    void CloseXiLianUI(); // closes the refining result
    void OnLongHunSkillDataChange(); // skills stored
    void OnLongHunEquipSkillDataChange(); // worn skills stored
    void OnLongHunTaskDataChange(); // tasks stored
    void ShowLongHunSkillUpLvUI(uint skillID); // opens the skill upgrade
    void ShowLongHunSelectSkillUI(int index, uint skillID); // opens the choice of a skill
    void ShowLongHunZhiBaoUI(); // opens the tasks
}
