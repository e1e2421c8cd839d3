namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILevelUpUI
{
    void ShowLevelUpUI(uint oldLevel, uint newLevel); // role level rose in battle
    void CloseLevelUpUI();
}
