using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Rattles come by themselves where diamonds go; here they turn into things.</summary>
public sealed partial class TribalCarnivalExchangePage()
    : StallPage(
        ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT,
        ID_LABEL_TRIBAL_CARNIVAL_EXCHANGE_RULE,
        new(5843),
        "摇一摇，我听得出有几颗|Shake them. I hear how many"
    )
{
    internal const CurrencyType Rattle = CurrencyType.CURRENCY_TRIBAL_CARNIVAL_EXCHANGE_SCORE;

    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ITribalCarnivalUI_Event.OnTribalCarnivalExchangeInfoChanged);

    public override void Refresh()
    {
        m_textRate.Set(ID_LABEL_TRIBAL_CARNIVAL_EXCHANGE_TIPS, Data.GetParamCfgByFundID(TribalCarnivalParam.DIAMOND_TO_SCORE));
        m_imgRattle.Set(UICommonCfg.GetCurrencyIconName(Rattle));
        m_textCurScore.Set(Data.ExchangeScore);
        m_goods.Fill(Data.Goods, (card, goods) =>
        {
            if (BootyHelper.GetBaseShowData(goods.BootyList.AwardItem.FirstOrDefault() ?? new()) is not { } what)
                return;
            int left = goods.ExchangeCnt - Data.GetTCExchangeCntByRwardID(goods.BootyID);
            card.Set(
                new(
                    what,
                    UICommonCfg.GetCurrencyIconName(Rattle),
                    goods.NeedScore,
                    Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, left),
                    Gone: left <= 0,
                    Have: Data.ExchangeScore
                ),
                () =>
                {
                    if (
                        !Ui.Refuse(left <= 0, ID_LABEL_TAIBAL_CARNIVAL_EXCHANGE_NO_CNT)
                        && !Ui.Refuse(Data.ExchangeScore < goods.NeedScore, ID_LABEL_TAIBAL_CARNIVAL_CREDIT_NOT_ENOUGH)
                    )
                        Ui.Open<TribalCarnivalCreditBuyUI>(window => window.Init(goods));
                }
            );
        });
    }
}

/// <summary>How many of it.</summary>
public sealed class TribalCarnivalCreditBuyUI() : ScoreBuyUI(Mood.Drums)
{
    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    protected override void RegisterEvent() => On(ITribalCarnivalUI_Event.CloseTribalCarnivalCreditBuyUI, Close);

    public void Init(CSTCExchangeAwardCfgEntry entry)
    {
        int most = Math.Min(
            Data.ExchangeScore / Math.Max(1, entry.NeedScore),
            entry.ExchangeCnt - Data.GetTCExchangeCntByRwardID(entry.BootyID)
        );
        Set(
            entry.BootyList.AwardItem.FirstOrDefault() ?? new(),
            UICommonCfg.GetCurrencyIconName(TribalCarnivalExchangePage.Rattle),
            entry.NeedScore,
            most,
            count => TribalCarnivalNetMgr.Instance.TribalCarnivalExchangeReq(entry.BootyID, count)
        );
    }
}

/// <summary>Packs with something to choose in them.</summary>
public sealed partial class TribalCarnivalGiftPage()
    : DrumPage(ID_LABEL_TRIBAL_CARNIVAL_GIFT_RULE, Mood.Maples, new(5814), ITribalCarnivalUI_Event.OnTribalCarnivalGiftDataChanged)
{
    protected override string Sub => Translate("槌子管够，手自己带|Sticks we have. Bring your own hands");

    protected override void RegisterEvent()
    {
        base.RegisterEvent();
        On(ITribalCarnivalUI_Event.ShowGiftGoodSelectUI, (gift, box) =>
            Ui.Open<TribalCarnivalSelectUI>(window => window.RefreshUI((int)gift, (int)box))
        );
    }

    protected override void OnDestroy() => Ui.Close<TribalCarnivalSelectUI>();

    public override void Refresh() =>
        m_rows.Fill(Data.Gifts.OrderBy(gift => Data.Left(gift) == 0), (row, gift) => row.Draw(gift, Array.IndexOf([.. Data.Gifts], gift)));
}

public sealed partial class TribalCarnivalGiftItem : UIWindowWidget
{
    static readonly BootyBaseShowData s_empty = new() { Icon = "plus" };
    static readonly string[] s_icons = ["stick-pair", "stick-bundle", "stick-rack"];

    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    public void Draw(CSTCGiftCfgEntry gift, int size)
    {
        m_imgPack.Set(s_icons[Math.Clamp(size, 0, s_icons.Length - 1)]);
        int left = Data.Left(gift);
        var boxes = Data.BoxesOf(gift).ToList();
        var money = (CurrencyType)gift.CurrencyID;
        m_textGiftDesc.Set(gift.GiftName);
        m_textLimit.Set(ID_LABEL_SHOP_LEFT_CNT, left);
        m_boxes.Fill(boxes, (cell, box) =>
        {
            var award = Data.GetContent(gift, box);
            if (award == null)
                cell.InitItem(s_empty, false, false);
            else
                cell.SetAward(award);
            cell.Click(() =>
            {
                if (box.BootyBoxType == (int)ItemBoxType.Chosen && left > 0)
                    Choose(gift, box);
                else if (award != null)
                    Ui.ShowItem(award);
            });
        });
        var empty = boxes.Find(box => Data.GetContent(gift, box) == null);
        m_claim.Set(
            left == 0 ? null
                : empty != null ? new(ID_LABEL_WEEKEND_SHOP_GOSHOP)
                : new(0, Price: Ui.PriceMark(money, gift.CurrencyCnt)),
            () =>
            {
                if (empty != null)
                    Choose(gift, empty);
                else if (!Ui.Lacks(money, gift.CurrencyCnt))
                    TribalCarnivalNetMgr.Instance.TribalCarnivalBuyGiftReq(gift.GiftID);
            }
        );
    }

    static void Choose(CSTCGiftCfgEntry gift, CSTCGiftBootyCfgEntry box)
    {
        if (!Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            GameEvent.Get<ITribalCarnivalUI>().ShowGiftGoodSelectUI((uint)gift.GiftID, (uint)box.BootyBoxID);
    }
}

/// <summary>What shall be in the open boxes of a pack.</summary>
public sealed partial class TribalCarnivalSelectUI : PanelWindow
{
    int m_giftId;

    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    public void RefreshUI(int gift, int focus)
    {
        m_giftId = gift;
        if (Data.Gifts.FirstOrDefault(one => one.GiftID == gift) is not { } pack)
            return;
        m_choice.Set(
            Data.BoxesOf(pack)
                .Where(box => box.BootyBoxType == (int)ItemBoxType.Chosen)
                .Select(box => new ChoiceBox(
                    (uint)box.BootyBoxID,
                    [.. box.BootyList.Take(box.BootyCnt).Select(option => ((uint)option.BootyID, option.BootyAwardList))],
                    Picked(pack, box)
                )),
            (uint)focus
        );
    }

    /// <summary>The server tells what was picked, not its number.</summary>
    static uint Picked(CSTCGiftCfgEntry pack, CSTCGiftBootyCfgEntry box) =>
        Data.GetContent(pack, box) is { } now
            ? (uint)(
                box.BootyList.FirstOrDefault(option =>
                    option.BootyAwardList.AwardItem.FirstOrDefault() is { } award
                    && award.AwardItemType == now.AwardItemType
                    && award.AwardItemID == now.AwardItemID
                )?.BootyID
                ?? 0
            )
            : 0;

    void OnClickSureBtn()
    {
        if (!m_choice.Complete())
            return;
        foreach (var (box, pick) in m_choice.Picks)
            TribalCarnivalNetMgr.Instance.TribalCarnivalSetBootyBoxReq(m_giftId, (int)box, (int)pick);
        Close();
    }
}
