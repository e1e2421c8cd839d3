namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IAdvancedTreasureUI
{
    void ShowAdvancedTreasureUI();
    void AdvancedTreasureStartTurn(); // draw granted, wheel may turn
    void AdvancedTreasureEndTurn();
    void SetAdTCloseBtnOn(bool isOn);
    void UpdateAdTData();
}
