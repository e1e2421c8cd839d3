namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFrostTreasureUI
{
    void ShowFrostTreasureMainUI(); // opens the adventure
    void OnUpdateChessBoardData(); // board stored
    void OnAdventureMove(int[] moveList); // dice rolled
    void JumpSubPage(AdventurePageEnum pageEnum); // goes to another page
    void OnUpdateEachRoundData(); // round rewards stored
    void OnUpdateShopData(); // shop unlocks stored
    void OnUpdateChargeData(); // charge goods stored
    void OnMainPlayerAdventureReelChange(); // adventure reels changed
}
