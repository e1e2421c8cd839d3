namespace GameLogic;

// Boxes, item shops and quick purchases.
public sealed partial class ShopDataMgr
{
    // ---- boxes

    public void UpdateBuyBoxData(CSBuyBoxData data)
    {
        Current.Boxes = data;
        Event.OnBuyBoxSrvDataChange();
    }

    public CSBuyBoxEntry? GetBoxSrvData(byte boxType) => Current.Boxes.BuyBoxDataList.FirstOrDefault(entry => entry.BoxType == boxType);

    public bool IsBoxFree(byte boxType) => GetBoxSrvData(boxType) is { IsFree: 1 } || BoxFreeAt(boxType) <= TimeUtil.GetServerSeconds();

    /// <summary>When the next free opening is due; null: never.</summary>
    public long? BoxFreeAt(byte boxType) =>
        GetBoxSrvData(boxType) is { } state
        && ShopConfigMgr.Instance.GetBuyBoxConfig(GetBoxId(boxType)) is { FreeRefreshInterval: > 0 and var wait }
            ? (long)state.LastFreeTime + wait
            : null;

    public bool IsBoxSystemOpen() => Current.Boxes.BuyBoxDataCount != 0 && Game.IsOpen(ActivityType.ACTIVITY_TYPE_BOX_SYSTEM);

    /// <summary>0: none for the role's level.</summary>
    public int GetBoxId(byte boxType) =>
        Game.Me is { } role ? ShopConfigMgr.Instance.GetBuyBoxConfigByLv(boxType, role.Level)?.BoxID ?? 0 : 0;

    public bool HaveBoxKey(int boxId) =>
        ShopConfigMgr.Instance.GetBuyBoxConfig(boxId) is { CostItemID: not 0 } row
        && ActorHelper.GetItemNum((uint)row.CostItemID) >= row.CostItemCount;

    public bool CheckBoxRedPoint(byte boxType) =>
        IsBoxFree(boxType) || boxType == (byte)BuyBoxType.BOX_TYPE_GOLD && HaveBoxKey(GetBoxId(boxType));

    public bool CheckShopPageRedPoint()
    {
        for (var type = BuyBoxType.BOX_TYPE_GOLD; type < BuyBoxType.BOX_TYPE_MAX; type++)
            if (CheckBoxRedPoint((byte)type))
                return true;
        return false;
    }

    // ---- item shops

    public void UpdateShopItemData(CSGetShopItemRes reply)
    {
        Current.Shops.Update(false, [reply]);
        Event.OnShopMysticalItemChange(reply);
    }

    public void ShopRefreshItemNumNotify(CSShopRefreshItemNumNotify notify) => Current.Refreshes.Update(false, [notify]);

    public CSShopRefreshItemNumNotify? GetRefreshItemNum(byte shopType) => Current.Refreshes[shopType];

    public CSGetShopItemRes? GetShopItemDataByShoptype(byte shopType) => Current.Shops[shopType];

    public CSOneShopItemData? GetShopItemDataByItemId(int itemId) =>
        Current.Shops.SelectMany(shop => shop.ShopItemList).FirstOrDefault(item => item.ItemID == itemId);

    public bool ShopItemSoldOut(int itemId) =>
        GetShopItemDataByItemId(itemId) is not { } item || item.ItemCount != 0 && item.BuyItemCount >= item.ItemCount;

    public bool CheckMysticalFreeItemRedPoint() =>
        GetShopItemDataByShoptype((byte)ShopTypeEnum.SHOP_TYPE_MYSTICAL)?.ShopItemList.FirstOrDefault(item => item.CurrencyNum == 0)
            is { IsBuy: not 1 };

    // ---- quick purchases

    QuickBuyItemData QuickBuy(uint item)
    {
        if (!Current.QuickBuys.TryGetValue(item, out var offer))
            Current.QuickBuys[item] = offer = new();
        return offer;
    }

    public void UpdateQuickBuyCfg(CSQuickBuyConfigNotify cfg)
    {
        foreach (var row in cfg.ConfigList)
            QuickBuy(row.ItemID).UpdateItemData(row);
        Current.QuickBuyConfig = cfg;
    }

    public void UpdateQuickBuyData(CSQuickBuyData data)
    {
        foreach (var offer in Current.QuickBuys.Values)
            offer.UpdateBuyedCnt(0);
        foreach (var bought in data.BuyedItemList)
            QuickBuy(bought.ItemID).UpdateBuyedCnt(bought.BuyedCnt);
        Event.OnShopDirectedBuyItemChange();
    }

    public Dictionary<uint, QuickBuyItemData> QuickBuyItemDatas => Current.QuickBuys;

    public QuickBuyItemData? GetQuickBuyItemData(uint itemId) => Current.QuickBuys.GetValueOrDefault(itemId);

    /// <summary>Opens the shop's offer of a single item; false when it has none.</summary>
    public bool OfferItem(uint itemId, int count)
    {
        if (GetQuickBuyItemData(itemId) is not { } offer)
            return false;
        GameEvent.Get<IShopUI>().ShowShopNewBuyGoddsUIById((int)itemId, (int)offer.m_limitCnt, count);
        return true;
    }

    /// <param name="id">Place in the server's list.</param>
    public QuickBuyItemData? GetQuickBuyItemDataByCfgId(int id) =>
        id >= 0 && id < Current.QuickBuyConfig.ConfigList.Count ? GetQuickBuyItemData(Current.QuickBuyConfig.ConfigList[id].ItemID) : null;

    // ---- the lady's goods, bought once in each of her visits

    public void AddHasBuyIndex(int index)
    {
        if (!CheckHasBuyByIndex(index))
            Current.BossGoodsBought.Add(index);
    }

    public bool CheckHasBuyByIndex(int index) => Current.BossGoodsBought.Contains(index);

    public bool CheckCanBuyByCount(int count) => Current.BossGoodsBought.Count != count;

    public void ClearHasBuyGoodIndexList() => Current.BossGoodsBought.Clear();
}
