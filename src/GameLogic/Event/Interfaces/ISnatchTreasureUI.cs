namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISnatchTreasureUI
{
    void ShowSnatchTreasureUI(FuncType funcType); // opens the treasure stake
    void ShowTreasureResultUI(CSDuoBaoActInputRes res); // opens the outcome
    void ShowTreasureRecordUI(); // opens the records
    void OnSnatchTreasureDataChange(); // data or settings stored
}
