/*
 * UI events for the dice adventure: board, round, shop and charge data refresh separately, so a
 * listener can redraw only its own part.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFrostTreasureUI
{
    void ShowFrostTreasureMainUI();
    void OnUpdateChessBoardData();
    void OnAdventureMove(int[] moveList); // dice rolled
    void JumpSubPage(AdventurePageEnum pageEnum);
    void OnUpdateEachRoundData();
    void OnUpdateShopData();
    void OnUpdateChargeData();
    void OnMainPlayerAdventureReelChange();
}
