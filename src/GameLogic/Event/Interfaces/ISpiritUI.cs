/*
 * UI events for spirits: the selection goes by spiritId, the three skill windows by skillSlot.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISpiritUI
{
    void SpiritDataChange();
    void SetCurSelectSpirit(uint spiritId);
    void ShowSpiritUI();
    void ShowSpiritSkillChooseUI(int skillSlot);
    void ShowSpiritSkillUnlockUI(int skillSlot);
    void ShowSpiritSkillUpLvUI(int skillSlot);
    void ShowSpiritFormatChooseUI(bool isShow);
    /// <summary>
    /// switches the model by flag, so a sender that hides it must also show it again.
    /// </summary>
    void ShowSpiritModel(bool isShow);
}
