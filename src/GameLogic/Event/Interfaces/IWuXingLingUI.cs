namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWuXingLingUI
{
    void ShowWuXingLingUI();
    void OnSelectWuXingToken(int type);
    void OnWuXingLingDataChange();
    void ShowWuXingLingComposeUI(uint goodsID);
    void ShowWuXingLingGongMingInfoUI();
}
