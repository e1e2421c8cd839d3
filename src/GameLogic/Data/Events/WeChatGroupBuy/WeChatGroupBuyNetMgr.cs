namespace GameLogic;

public sealed class WeChatGroupBuyNetMgr : NetModule<WeChatGroupBuyNetMgr>
{
    public void GroupBuyDataReq() => Send(new CSGroupBuyingGetDataReq());
}
