namespace GameLogic;

public sealed class FriendMgr : BaseLogicSys<FriendMgr>
{
    public bool CheckAllRedNote(bool bSendMsg) => false;
    public void OnLoginData() { }
}
