/*
 * UI events for the custom boss: three open windows, the refreshes announce changed data without
 * carrying it, and one switches the model.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ICustomBossUI
{
    void ShowCustomBossUI();
    void ShowCustomBossAwardUI();
    void ShowCustomBossHistoyUI();
    void RefreshBossData();
    void RefreshBossBuff();
    void RefreshPlayerBattleInfo();
    void RefreshAwardUIData(); // own data stored
    void IsCustomBossModelDisplay(bool show);
}
