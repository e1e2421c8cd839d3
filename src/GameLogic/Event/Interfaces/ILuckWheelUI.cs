/*
 * UI events for the lucky wheel: a turn is started with a count, its reply delivered, and the
 * turning state announced.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILuckWheelUI
{
    void ShowLuckWheelUI();
    void ReFreshTableCellData();
    void ReFreshBoxData();
    void TurntableTurnSucc(CSTurntableTurnRes res);
    void WheelIsTurning(bool Isturn);
    void SetWheelCloseBtnOn(bool isActive);
    void StartTurnWheel(uint turnCnt);
}
