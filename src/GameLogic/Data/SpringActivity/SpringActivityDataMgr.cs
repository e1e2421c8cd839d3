namespace GameLogic;

public sealed class SpringActivityDataMgr : BaseLogicSys<SpringActivityDataMgr>
{
    public void RegisterLoginRedPoint() { }
    public void UpdateSuperGiftShopData(CSGoodsInfoEntry entry) { }
    public void UpdateSignActShopData(CSGoodsInfoEntry entry) { }
}
