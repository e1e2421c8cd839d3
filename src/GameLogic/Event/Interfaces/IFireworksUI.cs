namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ChouJiangSuccess")]
public interface IFireworksUI
{
    void FireworksDataChange();
    void ShowFireworksGetGoodsUI(); // opens the ways to get fireworks
    void ShowFireworksChanceUI();
    void ShowFireworksUI();
    void OnNotifyOptionData(); // choices stored
}
