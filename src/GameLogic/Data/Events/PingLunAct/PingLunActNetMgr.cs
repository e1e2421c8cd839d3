namespace GameLogic;

public sealed class PingLunActNetMgr : NetModule<PingLunActNetMgr>
{
    public bool CanGetAward() => false;

    public bool CheckPingLunActOpen() => false;

    public int GetAwardTime => 0;
}
