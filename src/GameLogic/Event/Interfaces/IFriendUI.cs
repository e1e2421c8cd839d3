namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFriendUI
{
    void ShowFriendUI(FriendUITabType tabType); // opens the friends
    void UpdateFriendData(); // friends, stamina, applications or blocks changed
    void UpdateSearchData(FriendSearchResultData data); // result of a search
    void UpdateRecommonFriend(); // recommendations rebuilt
    void UpdateApplyRedNote(bool show); // red mark of the applications
    void UpdateGetTiLiRedNote(bool show); // red mark of the stamina
    void UpdateHomeRedNote(bool show); // red mark of the entry
}
