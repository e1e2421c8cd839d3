namespace GameLogic;

/// <summary>The connection is lost and does not come back by itself.</summary>
public sealed class Tip_NetDisconn : UIWindow
{
    public void SetErrCode(int code) { }
}
