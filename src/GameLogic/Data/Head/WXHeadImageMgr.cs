namespace GameLogic;

/// <summary>Pictures that players have with the game's host.</summary>
public sealed class WXHeadImageMgr : BaseLogicSys<WXHeadImageMgr>
{
    /// <summary>The host may tell the game who the player is.</summary>
    public bool AuthorizeUserInfoState { get; set; }
    public void WXImageUrlUpload(string url) { }
}
