namespace GameLogic;

public sealed class OnlineTimeGiftNetMgr : NetModule<OnlineTimeGiftNetMgr>
{
    static OnlineTimeGiftDataMgr D => OnlineTimeGiftDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyNewbieOnlineActCfg>(D.Update);
        On<CSNewbieOnlineActDataRes>(D.Update);
    }

    /// <param name="quiet">Nobody waits for it.</param>
    public void NewbieOnlineActDataReq(bool quiet = false) => Request(new CSNewbieOnlineActDataReq(), wait: !quiet);

    public void NewbieOnlineActRecvReq(uint dangwei) => Request(new CSNewbieOnlineActRecvReq { DangWei = dangwei });
}
