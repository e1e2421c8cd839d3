namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianFuUI
{
    void ShowTianFuUI();
    void UpdateTianFuData();
    void ShowTianFuTipsUI(TianFuInfo info);
    void CloseTianFuTipsUI();
    void ShowTianFuSelectEquipUI(uint pos);
}
