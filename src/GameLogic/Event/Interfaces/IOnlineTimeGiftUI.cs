namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "RefreshRedDot")]
public interface IOnlineTimeGiftUI
{
    void ShowOnlineTimeGiftUI(); // opens the online gifts
    void OnOnlineTimeDataChange(); // online time stored
}
