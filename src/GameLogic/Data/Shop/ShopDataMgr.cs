
namespace GameLogic;

public sealed class ShopDataMgr : DataCenterModule<ShopDataMgr>
{
    public void OnLoginData() { }
    public void OnChargeDataRes(CSMsgResult result, CSPkg? msg) { }
    public void UpdateBuyBoxData(CSBuyBoxData data) { }

    /// <summary>null: it is not sold this way.</summary>
    public QuickBuyItemData? GetQuickBuyItemData(uint itemId) => null;
}
