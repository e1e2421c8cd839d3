/*
 * UI events for summons: stove and fight data refresh apart from the general change, and tabType
 * picks the opening page.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISummonUI
{
    void ShowSummonUI(EnumSummonUITabType tabType);
    void ShowSummonFightUI(uint summonId);
    void ShowSummonSkillUpLvUI(uint summonID, uint skillType, uint level);
    void RefreshAll();
    void SummonDataChange();
    void UpdateSummonStoveData();
    void UpdateSummonFightData();
}
