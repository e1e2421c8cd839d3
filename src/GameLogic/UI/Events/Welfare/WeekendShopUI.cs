namespace GameLogic;

/// <summary>Packs of the weekend; the player says what shall be in them.</summary>
public sealed partial class WeekendShopUI()
    : ActivityPage(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT, ID_LABEL_WEEKEND_SHOP_RULE, TimeLeft.Auto, Mood.Lake, new(5814))
{
    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("篮子他出，东西你挑|His baskets, your choice");

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.OnWeekendShopDataChange, IShopLogicEvent_Event.OnShopDataChange);

    public override void Refresh() => m_packs.Fill(Data.WeekendPacks.OrderBy(pack => pack.Left == 0), (row, pack) => row.Draw(pack));
}

public sealed partial class WeekendShopUIItem : UIWindowWidget
{
    static readonly BootyBaseShowData s_empty = new() { Icon = "plus" };

    public void Draw(PersonalGiftData pack)
    {
        Selected = pack is { Left: > 0, IsFree: true };
        foreach (var label in (Text[])[m_textGiftDesc, m_textGiftDescLit])
            label.Set($"{pack.GoodName}  {Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, pack.Left)}");
        m_boxes.Fill(pack.Boxes, (cell, box) =>
        {
            if (box.Award is { } award)
                cell.SetAward(award);
            else
                cell.InitItem(s_empty, false, false);
            cell.Click(() =>
            {
                if (pack.Left > 0 && box.IsOpen)
                    Choose(pack, box.Id);
                else if (box.Award is { } shown)
                    Ui.ShowItem(shown);
            });
        });
        m_claim.Set(
            pack.Left == 0 ? null
                : !pack.IsCanBuy ? new(ID_LABEL_WEEKEND_SHOP_GOSHOP, Dot: pack.IsFree)
                : pack.IsFree ? new(ID_LABEL_WEEKEND_SHOP_FREE, Dot: true)
                : new(0, Price: Ui.PriceMark(pack.GiftID, pack.Price)),
            () =>
            {
                if (!pack.IsCanBuy)
                    Choose(pack, pack.Boxes.First(box => box.Picked == 0).Id);
                else if (pack.IsFree)
                    WelfareNetMgr.Instance.WeekendCommodityBuyReq(pack.GiftID);
                else
                    ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GiftID, true);
            }
        );
    }

    static void Choose(PersonalGiftData pack, uint box)
    {
        if (!Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            GameEvent.Get<IWelfareUI>().ShowWeekendShopSelectUI(pack.GiftID, (int)box);
    }
}

/// <summary>What shall be in the open boxes of a pack.</summary>
public sealed partial class WeekendShopSelectUI : PanelWindow
{
    uint m_pack;

    public void RefreshUI(uint pack, int focus)
    {
        m_pack = pack;
        m_choice.Set(
            WelfareDataMgr.Instance.WeekendPacks.FirstOrDefault(one => one.GiftID == pack)?.Boxes.Where(box => box.IsOpen),
            (uint)focus
        );
    }

    void OnClickSureBtn()
    {
        if (!m_choice.Complete())
            return;
        foreach (var (box, pick) in m_choice.Picks)
            WelfareNetMgr.Instance.WeekendCommodityFillReq(m_pack, pick, box);
        Close();
    }
}
