namespace GameLogic;

public sealed class GameClubDataMgr : BaseLogicSys<GameClubDataMgr>
{
    /// <summary>Only some hosts have a circle to share pictures with.</summary>
    public bool CanShowShareBtn() => false;
    public void ShareCanvasToGameCenter(int x, int y, int width, int height, int destWidth, int destHeight, string shareErrTip, string deriveErrTip) { }

    public bool CheckHaveTaskIsComplete() => false;
    public bool CheckWXSDKVersion() => false;
    public void DownloadGameClubData() { }
    public bool EntranceRedState { get; set; }
}
