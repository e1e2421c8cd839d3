namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHorseUI
{
    void ShowHorseMainUI(EnumHorseMainUITabType tabType); // opens the mounts
    void ShowSelectHorseSkillUI(bool isShow); // choice of a mount skill on or off
    void ShowHorseSkillUpLevelPage(uint skillGid); // opens the skill upgrade
    void ShowComposeResultUI(bool bSuccess, uint itemID); // opens the outcome of composing
    void ShowHorseUIModel(bool isShow); // mount model on or off
}
