namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWenZhangUI
{
    void ShowWenZhangUI(bool fromElementTeamUI);
    void ShowWenZhangRuleUI();
    void RefreshSealDataInfo();
    void ShowWenZhangSkillActiveUI(int talentId, int wzId, int curAwakeLevel);
}
