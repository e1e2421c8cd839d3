
namespace GameLogic;

public sealed class ShopDataMgr : DataCenterModule<ShopDataMgr>
{
    public void OnLoginData() { }
    public void OnChargeDataRes(CSMsgResult result, CSPkg? msg) { }
    public void UpdateBuyBoxData(CSBuyBoxData data) { }
}
