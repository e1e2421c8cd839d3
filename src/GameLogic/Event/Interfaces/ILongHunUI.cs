/*
 * UI events for the dragon-soul equipment: data, skill and task changes are signalled apart, so
 * pages refresh on their own.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SetCurSelectLongHun", "ShowLongHunQualitySuitUI", "ShowWakeUpUI")]
public interface ILongHunUI
{
    void ShowLongHunUI();
    void PlayerLongHunDataChange();
    void CloseLongHunAttrTipUI();
    /// <summary>
    /// IEquipUI declares this name as well, like UpStarResult, ShowXiLianUI and CloseXiLianUI;
    /// subscribe through the interface whose window is meant.
    /// </summary>
    void OnEquipReforgeSuccess();
    void OnEquipMingKeSuccess(uint itemGid);
    void UpStarResult(bool success);
    void RefreshLongHunNewEquipItem(); // new piece seen
    void ShowXiLianUI(uint itemGid); // opens the refining result
    void CloseXiLianUI();
    void OnLongHunSkillDataChange();
    void OnLongHunEquipSkillDataChange();
    void OnLongHunTaskDataChange();
    void ShowLongHunSkillUpLvUI(uint skillID);
    /// <summary>
    /// index tells the slot, skillID the skill concerned.
    /// </summary>
    void ShowLongHunSelectSkillUI(int index, uint skillID);
    void ShowLongHunZhiBaoUI(); // opens the tasks
}
