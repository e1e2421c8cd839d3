namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "LevelOthersTerr")]
public interface ITerritoryUI
{
    void ShowDailyTaskUI(); // opens the daily tasks
    void ShowTerrLogUI(); // opens the log
    void ShowTerrPetUI(); // opens the pets
    void ShowTerrFreshResUI(); // opens the refresh
    void ShowTerrLookOtherUI(); // opens the visits
    void CloseTerrLookOtherUI(); // closes the visits
    void CloseTerrLogUI(); // closes the log
    void ShowTerrTipUI(); // opens the tip
    void ShowTerrMainUI(); // opens the territory
    void ShowTerritoryPetDispatchUI(TerritoryResInfo resInfo); // opens the dispatch of pets
    void TerrPetInfoSelectPet(uint petGid, bool isSelect); // pet ticked
    void UpdateTerrAllData(); // territory stored
    void UpdateVisitingData(uint effectType); // visited territory stored
    void CloseTerrPetDispatchUI(); // closes the dispatch
    void UpdateTaskData(); // tasks stored
    void UpdateTerrLogData(); // log stored
    void FreshTerrOpenRed(); // red mark of the entry
}
