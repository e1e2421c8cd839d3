namespace GameLogic;

public sealed class WXShareMgr : BaseLogicSys<WXShareMgr>
{
    /// <summary>Forgets the invitation that the game was opened with.</summary>
    public void ClearWXInviteData() { }
}
