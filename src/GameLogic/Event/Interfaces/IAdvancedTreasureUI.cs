namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IAdvancedTreasureUI
{
    void ShowAdvancedTreasureUI(); // opens the advanced treasure
    void AdvancedTreasureStartTurn(); // draw granted, wheel may turn
    void AdvancedTreasureEndTurn(); // wheel has stopped
    void SetAdTCloseBtnOn(bool isOn); // close button usable again
    void UpdateAdTData(); // activity data or settings stored
}
