/*
 * Logic events for the shop: plain signals for stored data, while shop item and exchange replies
 * travel with the event.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "OnExchangeShopBuySucc")]
public interface IShopLogicEvent
{
    void OnShopDataChange();
    void OnBuyBoxSrvDataChange();
    void OnChargeDataChange();
    /// <summary>
    /// ShopID tells listeners which purchase succeeded.
    /// </summary>
    void OnBuyShopItemSucc(int ShopID);
    void OnShopMysticalItemChange(CSGetShopItemRes resData);
    void OnExchangeShopChange(CSQueryExchangeShopRes resData);
    void OnRefreshDataChange();
    void OnShopDirectedBuyItemChange(); // quick-buy counts rebuilt
}
