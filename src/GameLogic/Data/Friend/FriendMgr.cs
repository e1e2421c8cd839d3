namespace GameLogic;

public sealed class FriendMgr : BaseLogicSys<FriendMgr>
{
    public void OnLoginData() { }
}
