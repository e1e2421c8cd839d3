namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWuXingLingUI
{
    void ShowWuXingLingUI(); // opens the element tokens
    void OnSelectWuXingToken(int type); // element selected
    void OnWuXingLingDataChange(); // element tokens stored
    void ShowWuXingLingComposeUI(uint goodsID); // opens the composing
    void ShowWuXingLingGongMingInfoUI(); // opens the resonance
}
