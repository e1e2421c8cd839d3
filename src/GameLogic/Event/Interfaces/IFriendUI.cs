/*
 * UI events for friends: lists refresh without a payload, search results travel with the event,
 * and red dots are switched by a bool.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFriendUI
{
    void ShowFriendUI(FriendUITabType tabType);
    void UpdateFriendData(); // friends, stamina, applications or blocks changed
    void UpdateSearchData(FriendSearchResultData data);
    void UpdateRecommonFriend();
    void UpdateApplyRedNote(bool show);
    void UpdateGetTiLiRedNote(bool show);
    void UpdateHomeRedNote(bool show);
}
