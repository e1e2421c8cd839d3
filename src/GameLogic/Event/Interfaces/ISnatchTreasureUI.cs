/*
 * UI events for the treasure contest: funcType picks the activity, and the input reply feeds the
 * result window.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISnatchTreasureUI
{
    void ShowSnatchTreasureUI(FuncType funcType);
    void ShowTreasureResultUI(CSDuoBaoActInputRes res);
    void ShowTreasureRecordUI();
    void OnSnatchTreasureDataChange();
}
