namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowGoodSignUI", "ShowGoodSignSelectUI")]
public interface IDiamondWeekCardUI
{
    void RefreshGoodSignSelectUI(uint goodsID); // goods tapped in the choice
    void SendSelectGoodToRefresh(uint goodsID); // chosen goods sent
    void RefreshBtnRedPoint(); // week card bought
}
