namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "FiveElementCellarRefreshLeftTime")]
public interface IFiveElementCellarUI
{
    void FiveElementCellarDataChange(); // floor stored
    void UpdtaFiveElemBuyGiftData(); // gifts stored
    void ShowFiveElementCellarUI(); // opens the dungeon
    void FiveElemCellarOpenCard(int index, CSWuXingDungeonEventData eventData); // card opened
    void FiveElemCellarRefreshBroad(); // news of the dungeon
    void ShowFiveElementBuyGiftUI(); // opens the gifts
}
