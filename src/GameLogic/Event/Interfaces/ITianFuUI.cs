namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianFuUI
{
    void ShowTianFuUI(); // opens the talents
    void UpdateTianFuData(); // talents changed
    void ShowTianFuTipsUI(TianFuInfo info); // opens a talent
    void CloseTianFuTipsUI(); // closes the talent
    void ShowTianFuSelectEquipUI(uint pos); // opens the choice of a talent
}
