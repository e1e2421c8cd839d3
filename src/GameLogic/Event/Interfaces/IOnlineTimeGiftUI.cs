/*
 * UI events for the online-time gift: open it and signal changed data.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "RefreshRedDot")]
public interface IOnlineTimeGiftUI
{
    void ShowOnlineTimeGiftUI();
    void OnOnlineTimeDataChange();
}
