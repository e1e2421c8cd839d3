namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISummonUI
{
    void ShowSummonUI(EnumSummonUITabType tabType); // opens the summons
    void ShowSummonFightUI(uint summonId); // opens the fight slots
    void ShowSummonSkillUpLvUI(uint summonID, uint skillType, uint level); // opens the skill upgrade
    void RefreshAll(); // window refreshes
    void SummonDataChange(); // summons stored
    void UpdateSummonStoveData(); // stove stored
    void UpdateSummonFightData(); // fighting summons stored
}
