namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ICustomBossUI
{
    void ShowCustomBossUI(); // opens the custom bosses
    void ShowCustomBossAwardUI(); // opens their rewards
    void ShowCustomBossHistoyUI(); // opens their history
    void RefreshBossData(); // bosses stored
    void RefreshBossBuff(); // chosen buffs changed
    void RefreshPlayerBattleInfo(); // fight records stored
    void RefreshAwardUIData(); // own data stored
    void IsCustomBossModelDisplay(bool show); // boss model on or off
}
