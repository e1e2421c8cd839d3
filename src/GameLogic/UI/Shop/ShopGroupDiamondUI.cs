namespace GameLogic;

/// <summary>Diamonds for money.</summary>
public sealed partial class ShopGroupDiamondUI : ShopGroupCommonUI
{
    static ShopDataMgr Goods => ShopDataMgr.Instance;

    protected override void OnCreate() => SetTitleName(Ui.GetText(ID_LABEL_SHOP_DIAMOND_TITLE));

    public void UpdateUI(List<DiamondGoodsData> datas)
    {
        int best = FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.ShopRecommend) ? -1 : Goods.GetRecommendIndex(datas);
        m_goods.Fill(datas, (item, pack, i) =>
        {
            bool first = Goods.IsFirstBuy((int)pack.GoodsID) && pack.FirstTimeExtraDiamond > 0;
            item.m_textName.Set(pack.Name);
            item.m_textNum.Set(ShopAmount.Of(pack.DiamondNum, ID_LABEL_SHOP_DIAMOND_TITLE));
            item.m_imgIcon.Set(pack.IconName);
            item.m_imgCost.Show(false);
            item.m_textPrice.Set(Ui.PriceText(pack.Price, pack.ShowPrice1, pack.ShowPrice2));
            item.m_imgFirstTime.Show(first);
            item.m_textFirstVal.Set($"+{pack.FirstTimeExtraDiamond}");
            item.m_imgFirstType.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_DIAMOND));
            item.m_imgTips.Show(i == best);
            item.m_textTips.Set(ID_LABEL_SHOP_RECOMMEND);
            item.Click(() =>
            {
                if (Ui.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) || Goods.CheckCanClick()) ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GoodsID, true);
            });
        });
    }
}
