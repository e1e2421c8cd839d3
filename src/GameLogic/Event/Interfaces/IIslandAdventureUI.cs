namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IIslandAdventureUI
{
    void ShowIslandAdventureMainUI(); // opens the island
    void ShowIslandAdventureAwardUI(int page); // opens its rewards
    void ShowIslandAdventureRuleUI(int page); // opens its rules
    void UpdateIslandAdventureData(); // island data stored
    void RefreshBattleHDMXScore(int score); // score of the run
    void ShowSkillSelectUI(uint operId, CommEventUintList skillList); // skill to choose
    void ShowWeaponSelectUI(uint operId, CommEventUintList weaponList); // weapon to choose
}
