namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILuckWheelUI
{
    void ShowLuckWheelUI(); // opens the wheel
    void ReFreshTableCellData(); // cells or turns stored
    void ReFreshBoxData(); // boxes stored
    void TurntableTurnSucc(CSTurntableTurnRes res); // turn granted
    void WheelIsTurning(bool Isturn); // wheel turns or stops
    void SetWheelCloseBtnOn(bool isActive); // close button usable again
    void StartTurnWheel(uint turnCnt); // turn again
}
