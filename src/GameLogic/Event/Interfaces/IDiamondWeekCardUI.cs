/*
 * UI events for picking sign-in goods; both goods methods repeat signatures of IGoodSignUI, so
 * keep the two interfaces apart when subscribing.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowGoodSignUI", "ShowGoodSignSelectUI")]
public interface IDiamondWeekCardUI
{
    void RefreshGoodSignSelectUI(uint goodsID);
    void SendSelectGoodToRefresh(uint goodsID);
    void RefreshBtnRedPoint(); // week card bought
}
