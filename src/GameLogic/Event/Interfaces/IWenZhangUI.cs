namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWenZhangUI
{
    void ShowWenZhangUI(bool fromElementTeamUI); // opens the seals
    void ShowWenZhangRuleUI(); // opens the rules
    void RefreshSealDataInfo(); // seals stored
    void ShowWenZhangSkillActiveUI(int talentId, int wzId, int curAwakeLevel); // opens an awakened talent
}
