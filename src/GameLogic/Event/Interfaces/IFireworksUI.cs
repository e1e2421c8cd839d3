namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ChouJiangSuccess")]
public interface IFireworksUI
{
    void FireworksDataChange(); // fireworks changed
    void ShowFireworksGetGoodsUI(); // opens the ways to get fireworks
    void ShowFireworksChanceUI(); // opens the chances
    void ShowFireworksUI(); // opens the fireworks
    void OnNotifyOptionData(); // choices stored
}
