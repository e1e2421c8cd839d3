/*
 * UI events for the island adventure: award and rule windows open on a given page, and the battle
 * score arrives as a value.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IIslandAdventureUI
{
    void ShowIslandAdventureMainUI();
    void ShowIslandAdventureAwardUI(int page);
    void ShowIslandAdventureRuleUI(int page);
    void UpdateIslandAdventureData();
    void RefreshBattleHDMXScore(int score);
    /// <summary>
    /// operId comes along with the options, as it does for the weapon choice.
    /// </summary>
    void ShowSkillSelectUI(uint operId, CommEventUintList skillList);
    void ShowWeaponSelectUI(uint operId, CommEventUintList weaponList);
}
