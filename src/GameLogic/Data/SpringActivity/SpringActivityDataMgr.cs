namespace GameLogic;

public sealed partial class SpringActivityDataMgr : BaseLogicSys<SpringActivityDataMgr>
{
    static ISpringActivityUI Windows => GameEvent.Get<ISpringActivityUI>();

    public void UpdateSuperGiftShopData(CSGoodsInfoEntry entry) { }
    public void UpdateSignActShopData(CSGoodsInfoEntry entry) { }

    public bool CheckCanGetFestivalExchange() => false;
    public bool CheckNeedReceive() => false;
    public CSNotifyXinChunWeekCardData? GetGetXinChunWeekCardData() => null;
    public bool IsNeedFestivalSignRed() => false;
}
