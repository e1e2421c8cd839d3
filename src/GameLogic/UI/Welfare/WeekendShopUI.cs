/*
 * Shows the weekend's packs and lets the player fill their open boxes before claiming or buying.
 * The page draws a row per pack from WelfareDataMgr, and a click in a row leads to the select
 * window, a request to the server or the details of an item. The select window sends the picks off
 * without touching the rows; the page listens for data changes and draws them anew from the
 * manager.
 */
namespace GameLogic;

/// <summary>Packs of the weekend; the player says what shall be in them.</summary>
public sealed partial class WeekendShopUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT, ID_LABEL_WEEKEND_SHOP_RULE, TimeLeft.Auto, Mood.Lake, new(5814))
{
    static WelfareDataMgr D => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("篮子他出，东西你挑|His baskets, your choice");
    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.OnWeekendShopDataChange, IShopLogicEvent_Event.OnShopDataChange);

    /// <summary>
    /// False sorts before true and OrderBy is stable, so packs with nothing left sink to the end
    /// and the rest keep the order of the config.
    /// </summary>
    public override void Refresh() => m_packs.Fill(D.WeekendCommodityConfig.CommodityData.OrderBy(pack => D.GetWeekendLeft(pack) == 0), (row, pack) => row.Draw(pack));
}

public sealed partial class WeekendShopUIItem : UIWindowWidget
{
    static readonly BootyBaseShowData s_empty = new() { Icon = "plus" };

    static WelfareDataMgr D => WelfareDataMgr.Instance;

    public void Draw(CSWeekendCommodityDataEntry pack)
    {
        int left = D.GetWeekendLeft(pack);
        bool free = pack.CommodityType == 0, full = D.WeekendShopIsMaxCnt(pack);
        Selected = left > 0 && free;
        foreach (var label in (Text[])[m_textGiftDesc, m_textGiftDescLit]) label.Set($"{pack.CommodityName}  {left}/{pack.LimitBuyCnt}");
        m_boxes.Fill(pack.ItemBoxList, (cell, box) =>
        {
            uint pick = D.GetWeekendPick(pack.CommodityID, box.ItemBoxID);
            var award = box.BootyData.FirstOrDefault(content => content.BootyID == pick)?.BootyList.AwardItem.FirstOrDefault();
            if (award == null) cell.InitItem(s_empty, false, false);
            else cell.SetAward(award);
            cell.Click(() =>
            {
                if (left > 0 && box.ItemBoxType != 0) Choose(pack, box.ItemBoxID);
                else if (award != null) Ui.ShowItem(award);
            });
        });
        // The order of the tests matters: nothing left gives null, a pack with open choices asks
        // for them whether it is free or not, and a full one is claimed or shows its price.
        m_claim.Set(left == 0 ? null : !full ? new(ID_LABEL_WEEKEND_SHOP_GOSHOP, Dot: free) : free ? new(ID_LABEL_WEEKEND_SHOP_FREE, Dot: true) : new(0, Price: Ui.PriceMark(pack.CommodityID, pack.Price)), () =>
        {
            // First throws when no box has a pick of 0, so this branch relies on
            // WeekendShopIsMaxCnt being false only while such a box exists.
            if (!full) Choose(pack, pack.ItemBoxList.First(box => D.GetWeekendPick(pack.CommodityID, box.ItemBoxID) == 0).ItemBoxID);
            else if (free) WelfareNetMgr.Instance.WeekendCommodityBuyReq(pack.CommodityID);
            else ShopNetMsgMgr.Instance.ChargeCheckReq(pack.CommodityID, true);
        });
    }

    static void Choose(CSWeekendCommodityDataEntry pack, uint box)
    {
        if (!Ui.Refuse(!Ui.IsOpen(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT), ID_LABEL_WELFARE_ACTIVE_TIME_END)) GameEvent.Get<IWelfareUI>().ShowWeekendShopSelectUI(pack.CommodityID, (int)box);
    }
}

/// <summary>What shall be in the open boxes of a pack.</summary>
public sealed partial class WeekendShopSelectUI : PanelWindow
{
    uint m_pack;

    public void RefreshUI(uint pack, int focus)
    {
        m_pack = pack;
        // Boxes of type 0 offer no choice and are left out, in step with the click in Draw. A pack
        // that is not in the config passes null on.
        m_choice.Set(WelfareDataMgr.Instance.WeekendCommodityConfig.CommodityData.FirstOrDefault(one => one.CommodityID == pack)?.ItemBoxList.Where(box => box.ItemBoxType != 0)
            .Select(box => new ChoiceBox(box.ItemBoxID, [.. box.BootyData.Select(content => (content.BootyID, content.BootyList))], WelfareDataMgr.Instance.GetWeekendPick(pack, box.ItemBoxID))), (uint)focus);
    }

    void OnClickSureBtn()
    {
        // Nothing is sent until the choice is complete; then each box goes as a request of its
        // own, for the pack that RefreshUI stored.
        if (!m_choice.Complete()) return;
        foreach (var (box, pick) in m_choice.Picks) WelfareNetMgr.Instance.WeekendCommodityFillReq(m_pack, pick, box);
        Close();
    }
}
