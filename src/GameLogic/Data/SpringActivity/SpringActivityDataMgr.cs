namespace GameLogic;

public sealed class SpringActivityDataMgr : BaseLogicSys<SpringActivityDataMgr>
{
    public void RegisterLoginRedPoint() { }
    public void UpdateSuperGiftShopData(CSGoodsInfoEntry entry) { }
    public void UpdateSignActShopData(CSGoodsInfoEntry entry) { }

    public bool CheckCanGetFestivalExchange() => false;
    public bool CheckNeedReceive() => false;
    public CSNotifyXinChunWeekCardData? GetGetXinChunWeekCardData() => null;
    public bool IsHaveRedPoint() => false;
    public bool IsNeedFestivalSignRed() => false;
}
