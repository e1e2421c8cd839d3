/*
 * UI events for the five-element dungeon: data changes, windows and opened cards.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "FiveElementCellarRefreshLeftTime")]
public interface IFiveElementCellarUI
{
    void FiveElementCellarDataChange();
    void UpdtaFiveElemBuyGiftData();
    void ShowFiveElementCellarUI();
    /// <summary>
    /// index tells which card to turn, eventData what it reveals.
    /// </summary>
    void FiveElemCellarOpenCard(int index, CSWuXingDungeonEventData eventData);
    void FiveElemCellarRefreshBroad(); // news of the dungeon
    void ShowFiveElementBuyGiftUI();
}
