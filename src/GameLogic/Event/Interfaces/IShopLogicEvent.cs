namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic, "OnExchangeShopBuySucc")]
public interface IShopLogicEvent
{
    void OnShopDataChange(); // goods list stored
    void OnBuyBoxSrvDataChange(); // box purchases stored
    void OnChargeDataChange(); // charge data stored
    void OnBuyShopItemSucc(int ShopID); // shop purchase done
    void OnShopMysticalItemChange(CSGetShopItemRes resData); // items of a shop stored
    void OnExchangeShopChange(CSQueryExchangeShopRes resData); // exchange shop answered
    void OnRefreshDataChange(); // refresh counts stored
    void OnShopDirectedBuyItemChange(); // quick-buy counts rebuilt
}
