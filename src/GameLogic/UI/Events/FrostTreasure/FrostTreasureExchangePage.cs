using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A shop of five floors. Each is opened by what was bought on the one below.</summary>
public sealed partial class FrostTreasureExchangePage()
    : FrostPage(Mood.Tide, new(5812), IFrostTreasureUI_Event.OnUpdateShopData, IFrostTreasureUI_Event.OnMainPlayerAdventureReelChange)
{
    int m_currentFloor = 1;

    protected override string Sub => Translate("船是借的，货是真的|The boat is borrowed, the goods are not");

    public override void Refresh()
    {
        m_floors.Fill(Data.Floors, (cell, floor) =>
        {
            cell.Selected = floor == m_currentFloor;
            cell.Set(floor, Data.CheckFloorIsUnlock(floor), Data.CanTakeExtra(floor));
            cell.Click(() =>
            {
                m_currentFloor = floor;
                RefreshLater();
            });
        });
        bool open = Data.CheckFloorIsUnlock(m_currentFloor);
        var row = Data.GetFloorUnlockCfg(m_currentFloor);
        m_textFloor.Set(ID_LABEL_BUY_ITEM_FLOOR, m_currentFloor);
        m_textTips.SetOrHide(
            open || row == null
                ? null
                : Ui.GetText(ID_LABEL_GREAT_ADVENTURE_EXCHANGE_UNLOCK, m_currentFloor - 1, row.UnlockCurFoolsBuyCnt, m_currentFloor)
        );
        m_goods.Fill(Data.GetShopBuyItemsByFloor(m_currentFloor), (card, goods) =>
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(goods.BootyList.AwardItem[0]),
                    UICommonCfg.GetCurrencyIconName((CurrencyType)goods.CurrencyType),
                    goods.CurrencyCnt,
                    Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Data.Left(goods)),
                    Gone: Data.Left(goods) == 0,
                    Lock: open ? null : Ui.GetText(ID_LABEL_BUY_ITEM_FLOOR, m_currentFloor),
                    Have: Game.Me?.GetMoney((CurrencyType)goods.CurrencyType) ?? 0
                ),
                () => Buy(goods)
            )
        );
        m_extra.SetAward(row?.BootyList.AwardItem.FirstOrDefault());
        m_textExtraTips.Set(
            ID_LABEL_GREAT_ADVENTURE_EXCHANGE_GET,
            $"{Data.GetFloorBuyCnt(m_currentFloor)}/{row?.ExtraBootyNeedBuyCnt ?? 0}"
        );
        m_claimExtra.Set(
            Data.IsExtraItemAwarded(m_currentFloor) ? null
                : Data.CanTakeExtra(m_currentFloor) ? new(ID_LABEL_TASK_GET_BTN_TIP, Dot: true)
                : new(ID_LABEL_TASK_NOT_FINISH_BTN_TIP, Grey: true),
            () =>
            {
                if (Data.CanTakeExtra(m_currentFloor))
                    Requests.JhExchangeExtraCommodityReq(m_currentFloor);
            }
        );
    }

    void Buy(CSJHExchangeShopCommodityCfg goods)
    {
        var money = (CurrencyType)goods.CurrencyType;
        if (
            !Data.CheckFloorIsUnlock(goods.floos)
            || Ui.Refuse(Data.Left(goods) == 0, ID_LABEL_NEW_YEAR_LIMIT_TIPS)
            || Ui.Lacks(money, goods.CurrencyCnt)
        )
            return;
        var award = goods.BootyList.AwardItem[0];
        uint item =
            award.AwardItemID != 0
                ? (uint)award.AwardItemID
                : ItemConfigMgr.Instance.GetItemIdByBootyItemType((BootyItemType)award.AwardItemType);
        int most = (int)Math.Min(Data.Left(goods), (Game.Me?.GetMoney(money) ?? 0) / Math.Max(1, goods.CurrencyCnt));
        Ui.Open<ShopBuyNewGoodsUI>(window =>
            window.InitUI(
                new ItemQuickBuyUIParam
                {
                    ItemID = (int)item,
                    FillItemCnt = award.AwardItemCnt,
                    ItemCnt = most,
                    BuyCnt = 1,
                    CurrencyType = money,
                    SinglePrice = goods.CurrencyCnt,
                    BtnAction = count => Requests.OnExchangeCommodityReq(goods.ExchangeID, count),
                }
            )
        );
    }
}

/// <summary>A lantern that burns once its floor is open.</summary>
public sealed partial class FloorItem : UIWindowWidget
{
    static readonly Color s_dark = UICommonCfg.ParseColor("5a6484");

    public void Set(int floor, bool open, bool red)
    {
        m_imgFire.Color = open ? new(1, 1, 1) : s_dark;
        m_imgLock.Show(!open);
        m_textNum.Set(floor);
        m_dot.Show(red);
    }
}
