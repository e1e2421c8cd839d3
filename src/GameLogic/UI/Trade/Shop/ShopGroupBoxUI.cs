namespace GameLogic;

/// <summary>Boxes: free now and then, for a key, or for diamonds.</summary>
public sealed partial class ShopGroupBoxUI : ShopGroupCommonUI
{
    static ShopDataMgr Goods => ShopDataMgr.Instance;

    protected override void OnCreate() => SetTitleName(Caption);

    public void UpdateUI(List<BuyBoxConfig> rows) =>
        m_boxes.Fill(rows.Where(row => row.BoxType is (byte)BuyBoxType.BOX_TYPE_GOLD or (byte)BuyBoxType.BOX_TYPE_HYS), Draw);

    void Draw(ShopBoxUIItem item, BuyBoxConfig row)
    {
        bool free = Goods.IsBoxFree(row.BoxType),
            keys = Goods.HaveBoxKey(row.BoxID);
        item.m_imgCard.SetQuality("card", row.BoxType == (byte)BuyBoxType.BOX_TYPE_GOLD ? ColorQuality.COLOR_LAN : ColorQuality.COLOR_CHEN);
        item.m_imgBox.Set(row.BoxType == (byte)BuyBoxType.BOX_TYPE_GOLD ? "chest" : "chest-royal");
        item.m_btnOdds.Click(() => Ui.Open<ShopChanceUI>(w => w.Init(row)));
        item.m_textName.Set(row.Name);
        item.m_textDesc.Set(row.Desc);
        item.m_goRed.Show(Goods.CheckBoxRedPoint(row.BoxType));
        long? due = free ? null : Goods.BoxFreeAt(row.BoxType);
        item.m_textTime.Show(due != null);
        item.m_textTime.CountDown(
            due,
            TimeLeft.In(ID_LABEL_SHOP_TIME_TO_FREE, TimeLeft.Chinese),
            GameEvent.Get<IShopLogicEvent>().OnBuyBoxSrvDataChange
        );
        var price = LadderPriceCfgMgr.Instance.GetLadderPriceCfg(row.LadderPriceID, 1);
        item.m_imgCost.Show(!free);
        if (free)
            item.m_textCost.Set(ID_LABEL_AD_FREE);
        else if (keys)
        {
            item.m_imgCost.Set(ItemConfigDataMgr.Instance.GetItemConfig((uint)row.CostItemID)?.IconName ?? "");
            item.m_textCost.Set($"{ActorHelper.GetItemNum((uint)row.CostItemID)}/{row.CostItemCount}");
        }
        else if (price != null)
        {
            item.m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)price.CurrencyType));
            item.m_textCost.Set($"x{price.CurrencyNum}");
        }
        item.m_toggleSkip.SetSilently(Goods.QuickBoxes.Contains(row.BoxType));
        item.m_toggleSkip.Changed.Clear();
        item.m_toggleSkip.Changed.Add(on => ShopOpenBoxUI.Skip(row.BoxType, on));
        item.m_btnBuy.Show(free || keys || price != null);
        item.m_btnBuy.Click(() =>
        {
            if (free || keys)
                ShopNetMsgMgr.Instance.BuyBoxReq(row.BoxID, row.BoxType, 0, false);
            else if (ActorHelper.CheckCurrencyEnough((CurrencyType)price!.CurrencyType, (uint)price.CurrencyNum, true))
                ShopNetMsgMgr.Instance.BuyBoxReq(row.BoxID, row.BoxType, 0, true);
        });
    }
}
