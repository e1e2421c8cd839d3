namespace GameLogic;

public sealed class ShouWeiShanJiNetMgr : NetModule<ShouWeiShanJiNetMgr>
{
    public void ShowWeiTodayFirstClickReq() => Net.Request(new CSGuardBlitzClickReq());
}
