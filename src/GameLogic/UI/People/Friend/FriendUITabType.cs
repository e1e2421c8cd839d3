namespace GameLogic;

public enum FriendUITabType
{
    MyFriend = 1,
    WXFriend = 2, // friends on mini-game host's platform
    GetTili = 3, // stamina received
    ApplyList = 4,
    BlankFriend = 5, // blacklist
    OnlinePlayer = 6,
}
