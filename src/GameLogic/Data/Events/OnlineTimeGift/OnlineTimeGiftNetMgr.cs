namespace GameLogic;

public sealed class OnlineTimeGiftNetMgr : NetModule<OnlineTimeGiftNetMgr>
{
    static OnlineTimeGiftDataMgr Data => OnlineTimeGiftDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyNewbieOnlineActCfg>(Data.Update);
        On<CSNewbieOnlineActDataRes>(Data.Update);
    }

    /// <param name="quiet">Nobody waits for it.</param>
    public void NewbieOnlineActDataReq(bool quiet = false) => Request(new CSNewbieOnlineActDataReq(), wait: !quiet);

    public void NewbieOnlineActRecvReq(uint dangwei) => Request(new CSNewbieOnlineActRecvReq { DangWei = dangwei });
}
