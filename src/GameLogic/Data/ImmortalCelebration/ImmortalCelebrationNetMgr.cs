namespace GameLogic;

public sealed class ImmortalCelebrationNetMgr : NetModule<ImmortalCelebrationNetMgr>
{
    public void SendImmortalCelebrationBuyGiftReq(uint giftId) => Request(new CSXianJieActGiftAwardReq { GiftID = giftId });
}
