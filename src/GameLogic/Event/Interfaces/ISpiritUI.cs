namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISpiritUI
{
    void SpiritDataChange(); // spirits changed
    void SetCurSelectSpirit(uint spiritId); // spirit selected
    void ShowSpiritUI(); // opens the spirits
    void ShowSpiritSkillChooseUI(int skillSlot); // opens the choice of a skill
    void ShowSpiritSkillUnlockUI(int skillSlot); // opens the unlocking of a slot
    void ShowSpiritSkillUpLvUI(int skillSlot); // opens the skill upgrade
    void ShowSpiritFormatChooseUI(bool isShow); // choice of a formation off
    void ShowSpiritModel(bool isShow); // spirit model on or off
}
