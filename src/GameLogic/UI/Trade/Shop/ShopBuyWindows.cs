namespace GameLogic;

/// <summary>What is about to be bought; a tap tells more of it.</summary>
public sealed partial class GoodsBought : UIWindowWidget
{
    uint m_item;

    /// <param name="count">0 and 1: no number.</param>
    public bool Set(uint item, long count)
    {
        m_item = item;
        if (ItemConfigDataMgr.Instance.GetItemConfig(item) is not { } row)
            return false;
        m_imgCard.SetQuality("card", (ColorQuality)row.Quality);
        m_imgIcon.Set(row.IconName);
        m_textNum.SetOrHide(count > 1 ? "x" + TextConfigMgr.Instance.GetThousandFormatStr((ulong)count) : null);
        m_textName.Set(row.ItemName);
        m_textDesc.SetOrHide(row.GoodsConfig?.FuncDesc is { Length: > 0 } use ? use : row.Desc);
        m_textHave.Set(
            UiCaptions.Translate("已有 |You have ") + TextConfigMgr.Instance.GetThousandFormatStr((ulong)Game.Have(Money(item)))
        );
        return true;
    }

    /// <summary>A package that holds one kind of money stands for it.</summary>
    static uint Money(uint item)
    {
        if (
            ItemConfigMgr.Instance.GetCurrencyTypeByItemId(item) != 0
            || BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)item) is not [var first, ..]
        )
            return item;
        return ItemConfigMgr.Instance.GetCurrencyTypeByItemId((uint)first.ItemID) != 0 ? (uint)first.ItemID : item;
    }

    void OnClickIconBtn() => Ui.ShowItem(m_item);
}

/// <summary>One of the merchant's goods, as he sells it: all or nothing.</summary>
public sealed partial class ShopBuyGoodsUI() : StallWindow(Mood.Market)
{
    CSOneShopItemData m_data = new();
    uint m_index;

    public void InitUI(CSOneShopItemData data, uint index)
    {
        (m_data, m_index) = (data, index);
        SetTitle(Ui.GetText(ID_TITLE_SHOP_BUY_CONFIRM));
        m_goods.Set(data.ItemID, data.ItemCount);
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)data.CurrencyType));
        m_textCost.Set(ShopCards.Price(data));
    }

    public override Button? MainButton => m_btnBuy;

    void OnClickBuyBtn()
    {
        if (
            Ui.Lacks((CurrencyType)m_data.CurrencyType, ShopCards.Price(m_data))
            || Game.Me?.FashionData.IsMaxStarByItemId(m_data.ItemID, true) == true
        )
            return;
        ShopNetMsgMgr.Instance.BuyShopItemReq((int)m_data.ShopID, m_index);
        Close();
    }
}

/// <summary>So many of an item, for money or in exchange. Whoever opens it may say what the purchase does.</summary>
public sealed partial class ShopBuyNewGoodsUI() : StallWindow(Mood.Market)
{
    uint m_item;
    int m_most;
    long m_price;
    CurrencyType m_money;
    Action<int>? m_buy;
    (uint Item, long Count)[] m_each = [];

    public override Button? MainButton => m_btnBuy;

    /// <summary>As the shop offers it.</summary>
    public void InitUI(int item, int most, int count)
    {
        if (ShopDataMgr.Instance.GetQuickBuyItemData((uint)item) is not { } offer)
            return;
        Init(
            (uint)item,
            1,
            (int)offer.GetCanBuyCnt((uint)Math.Max(0, most)),
            (int)offer.GetCanBuyCnt((uint)Math.Max(0, count)),
            (CurrencyType)offer.m_currencyType,
            offer.m_currencyNum,
            null
        );
    }

    /// <summary>In exchange for things of which each one takes so many.</summary>
    public void InitUI(CSBootyAwardItem award, int most, Action<int> take, params (uint Item, long Count)[] each)
    {
        var kind = (BootyItemType)award.AwardItemType;
        m_each = each;
        Init(
            kind == BootyItemType.BOOTY_ITEM_TYPE_GOODS
                ? (uint)award.AwardItemID
                : (uint)ItemConfigMgr.Instance.GetItemIdByBootyItemType(kind),
            award.AwardItemCnt,
            most,
            1,
            0,
            0,
            take
        );
    }

    public void InitUI(ItemQuickBuyUIParam offer) =>
        Init((uint)offer.ItemID, offer.FillItemCnt, offer.ItemCnt, offer.BuyCnt, offer.CurrencyType, offer.SinglePrice, offer.BtnAction);

    void Init(uint item, int each, int most, int count, CurrencyType money, long price, Action<int>? buy)
    {
        m_item = item;
        m_most = Math.Max(0, most);
        m_money = money;
        m_price = price;
        m_buy = buy;
        string verb = Ui.GetText(m_price > 0 ? ID_LABEL_COMM_BUY : ID_LABEL_COMM_EXCHANGE);
        SetTitle(verb);
        m_goods.Set(item, each);
        m_textBuy.Set(m_price > 0 ? "" : verb);
        m_textBuy.Show(m_price <= 0);
        m_imgCost.Show(m_price > 0);
        m_textCost.Show(m_price > 0);
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(money));
        m_goTakes.Show(m_each.Length > 0);
        m_count.Set(Math.Min(1, m_most), m_most, Math.Max(1, count), ShowCost);
        ShowCost(m_count.Value);
    }

    void ShowCost(int count)
    {
        m_textCost.Set(m_price * count);
        m_takes.Fill(m_each, (cell, one) => cell.InitItem(one.Item, (int)one.Count * count, BootyItemType.BOOTY_ITEM_TYPE_GOODS));
    }

    void OnClickBuyBtn()
    {
        int count = m_count.Value;
        if (!Ui.Refuse(count == 0, ID_LABEL_QUICKBUY_ERROR_TIP_GOODS_LIMIT_BUY))
        {
            if (m_buy != null)
                m_buy(count);
            else if (Ui.Lacks(m_money, m_price * count))
                return;
            else
                ShopNetMsgMgr.Instance.QuickBuyReq(m_item, (uint)count);
        }
        Close();
    }
}

/// <summary>So many of one thing, for the coins of an event. It closes with the request.</summary>
public abstract partial class ScoreBuyUI(Mood mood) : StallWindow(mood)
{
    long m_price;
    Action<int> m_buy = _ => { };

    public override Button? MainButton => m_btnBuy;

    /// <param name="most">As many as are left, and as the player can pay.</param>
    protected void Set(CSBootyAwardItem award, string coin, long price, long most, Action<int> buy)
    {
        (m_price, m_buy) = (price, buy);
        m_goods.Set(
            award.AwardItemID != 0
                ? (uint)award.AwardItemID
                : (uint)ItemConfigMgr.Instance.GetItemIdByBootyItemType((BootyItemType)award.AwardItemType),
            award.AwardItemCnt
        );
        m_imgCost.Set(coin);
        m_count.Set(1, (int)Math.Min(int.MaxValue, most), 1, ShowCost);
        ShowCost(1);
    }

    void ShowCost(int count) => m_textCost.Set(m_price * count);

    void OnClickBuyBtn()
    {
        m_buy(m_count.Value);
        Close();
    }
}
