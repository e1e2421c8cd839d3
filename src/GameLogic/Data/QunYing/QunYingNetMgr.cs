namespace GameLogic;

public sealed class QunYingNetMgr : NetModule<QunYingNetMgr>
{
    public void SendCardDataReq() { }
}
