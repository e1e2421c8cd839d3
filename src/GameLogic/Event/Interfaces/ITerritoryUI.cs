namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "LevelOthersTerr")]
public interface ITerritoryUI
{
    void ShowDailyTaskUI();
    void ShowTerrLogUI();
    void ShowTerrPetUI();
    void ShowTerrFreshResUI();
    void ShowTerrLookOtherUI();
    void CloseTerrLookOtherUI();
    void CloseTerrLogUI();
    void ShowTerrTipUI();
    void ShowTerrMainUI();
    void ShowTerritoryPetDispatchUI(TerritoryResInfo resInfo);
    void TerrPetInfoSelectPet(uint petGid, bool isSelect);
    void UpdateTerrAllData();
    void UpdateVisitingData(uint effectType);
    void CloseTerrPetDispatchUI();
    void UpdateTaskData();
    void UpdateTerrLogData();
    void FreshTerrOpenRed();
}
