namespace GameLogic;

/// <summary>Boxes: free now and then, for a key, or for diamonds.</summary>
public sealed partial class ShopGroupBoxUI : ShopGroupCommonUI
{
    static ShopDataMgr Goods => ShopDataMgr.Instance;

    /// <summary>Those of the hero, and those that come with the dragon soul.</summary>
    static readonly byte[][] s_types =
    [
        [(byte)BuyBoxType.BOX_TYPE_GOLD, (byte)BuyBoxType.BOX_TYPE_HYS],
        [(byte)BuyBoxType.BOX_TYPE_NORMAL_YUANSHEN, (byte)BuyBoxType.BOX_TYPE_HIGHT_YUANSHEN],
    ];

    static readonly (string Picture, ColorQuality Card)[] s_looks =
    [
        ("chest", ColorQuality.COLOR_LAN),
        ("chest-royal", ColorQuality.COLOR_CHEN),
        ("chest-dragon", ColorQuality.COLOR_ZI),
        ("chest-dragon-ink", ColorQuality.COLOR_HONG),
    ];

    List<BuyBoxConfig> m_all = [];
    int m_tab;

    internal static (string Picture, ColorQuality Card) LookOf(BuyBoxConfig box) => s_looks[Math.Clamp(box.BoxType, 1, s_looks.Length) - 1];

    protected override void OnCreate() => SetTitleName(Caption);

    public void UpdateUI(List<BuyBoxConfig> rows)
    {
        m_all = rows;
        bool dragon = Game.IsOpen(FuncType.FUNC_TYPE_LONGHUN);
        m_tabs.Root.Show(dragon);
        if (dragon)
            m_tabs.SetTabs(
                [Ui.GetText(ID_LABEL_SHOP_GROUP_BOX_TAB_ROLE), Ui.GetText(ID_LABEL_SHOP_GROUP_BOX_TAB_SPIRIT)],
                tab =>
                {
                    m_tab = tab;
                    Fill();
                },
                tab => s_types[tab].Any(Goods.CheckBoxRedPoint)
            );
        Fill();
    }

    void Fill() => m_boxes.Fill(m_all.Where(row => s_types[m_tab].Contains((byte)row.BoxType)), Draw);

    void Draw(ShopBoxUIItem item, BuyBoxConfig row)
    {
        bool free = Goods.IsBoxFree(row.BoxType),
            keys = Goods.HaveBoxKey(row.BoxID);
        item.m_imgCard.SetQuality("card", LookOf(row).Card);
        item.m_imgBox.Set(LookOf(row).Picture);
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
            item.m_textCost.Set("x" + Ui.Number(price.CurrencyNum));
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
