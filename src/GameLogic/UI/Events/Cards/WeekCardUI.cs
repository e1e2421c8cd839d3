using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A card for a week: whoever holds it takes a gift a day, and on some days has chosen it.</summary>
public abstract class WeekCardUI(Mood mood) : OfferWindow(mood)
{
    /// <summary>How a gift is to be drawn.</summary>
    readonly record struct Look(WeekGift Gift, CSBootyAwardItem? Award, bool Ready, bool Taken)
    {
        public BootyBaseShowData? Shown => Award == null ? null : BootyHelper.GetBaseShowData(Award);
        public bool MayChange => Gift.IsOptional && !Taken;
    }

    protected static WelfareDataMgr Data => WelfareDataMgr.Instance;
    protected static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    protected abstract WeekCard Card { get; }
    protected abstract void Take(int day);
    protected abstract void Choose(uint day, uint option);

    Look LookOf(WeekGift gift) => new(gift, Card.AwardOf(gift), Card.CanTake(gift), Card.IsTaken(gift));

    /// <summary>What can be taken is taken; what can still be chosen is chosen; all else is explained.</summary>
    protected void Touch(WeekGift gift)
    {
        var award = Card.AwardOf(gift);
        if (Card.CanTake(gift) && award != null)
            Take(gift.Day);
        else if (gift.IsOptional && !Card.IsTaken(gift))
            GameEvent
                .Get<ISuperMonthCardUI>()
                .ShowPropSelectUI(Card.ChoiceOf(gift), [.. gift.Options], new() { OnSureCB = option => Choose((uint)gift.Day, option) });
        else if (award != null)
            Ui.ShowItem(award);
    }

    /// <summary>Whoever buys has chosen before.</summary>
    protected bool HasChosen()
    {
        if (!Card.LacksChoice)
            return true;
        Touch(Card.Gifts.First(gift => gift.IsOptional && Card.ChoiceOf(gift) == 0));
        Ui.Tip(ID_LABEL_TRIBAL_CARNIVAL_CHOOSE_GOOD);
        return false;
    }

    public override void Refresh()
    {
        base.Refresh();
        m_textTime.CountDown(Card.End, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
    }

    protected void Draw(Rows<OmenLot> lots) => lots.Fill(Card.Gifts, (lot, gift) =>
        {
            var look = LookOf(gift);
            lot.Selected = look.Ready;
            lot.Set(gift.Day, look.Shown, look.Taken, look.Ready, State(look));
            lot.Click(() => Touch(gift));
        });

    static string State(Look look)
    {
        if (look.Taken)
            return "";
        if (look.Ready && look.Award != null)
            return Ui.GetText(ID_LABEL_ACHIEVE_GET);
        if (look.MayChange)
            return Translate(look.Award == null ? "你挑|Choose" : "更换|Change");
        return "";
    }
}

/// <summary>Bought for money: seven lots out of one box.</summary>
public sealed partial class GoodSignUI() : WeekCardUI(Mood.Sunrise with { Air = Mood.Petals })
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageGoodSignBtn", FuncType.FUNC_TYPE_LUCKY_WEEK_CARD, Door.Ask(IGoodSignUI_Event.ShowGoodSignUI))
        {
            News = new(() => !WelfareDataMgr.Instance.LuckyWeekCard.IsSeen, () => { }),
            ShowIf = () => WelfareDataMgr.Instance.LuckyWeekCard.IsOpen,
            RedIf = () => WelfareDataMgr.Instance.LuckyWeekCard.HasAward,
            Hears = [IWelfareUI_Event.OnLuckyWeekCardChange],
        };

    protected override Who Who => new(5823, 0.8f);
    protected override WeekCard Card => Data.LuckyWeekCard;

    protected override void Take(int day) => Requests.LuckyWeekCardAwardReq(day);

    protected override void Choose(uint day, uint option) => Requests.ChangeLuckyWeekCardReq(day, option);

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.OnLuckyWeekCardChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        if (!Card.IsSeen)
            Requests.ClickLuckyWeekReq();
    }

    public override void Refresh()
    {
        base.Refresh();
        Draw(m_lots);
        m_btnBuy.Show(!Card.IsBought);
        m_textPurchased.Show(Card.IsBought);
        m_textPurchased.Set(Translate("签在你手里，一天一支|The lots are yours, one a day"));
        m_textBuy.Set(Ui.PriceText(Data.LuckyWeekCardGoods, 0));
    }

    void OnClickBuyBtn()
    {
        if (HasChosen())
            ShopNetMsgMgr.Instance.ChargeCheckReq(Data.LuckyWeekCardGoods, true);
    }
}

public sealed partial class OmenLot : UIWindowWidget
{
    internal void Set(int day, BootyBaseShowData? what, bool taken, bool ready, string state)
    {
        m_textDay.Set(ID_LABEL_SEVEN_DAY_UI_DAY_ITEM_DAY_TEXT, day);
        m_imgLot.SetQuality("card", what?.Quality is { } own and > ColorQuality.COLOR_BAI ? own : ColorQuality.COLOR_LAN);
        m_imgIcon.Show(what != null);
        m_imgIcon.Set(what?.Icon ?? "");
        m_imgIcon.Gray(taken);
        m_goChoose.Show(what == null);
        m_textNum.Set(what == null ? "" : "x" + ItemCard.Count(what));
        m_textState.Set(state);
        m_goTaken.Show(taken);
        m_dot.Show(ready);
    }
}

/// <summary>Bought for gems, most of which come back.</summary>
public sealed partial class DiamondWeekCardUI() : WeekCardUI(Mood.Moonrise)
{
    internal static LevelPageButton Entrance =>
        new("MainLvDiamondWeekCardBtn", FuncType.FUNC_TYPE_DIAMOND_WEEK_CARD, Door.To<DiamondWeekCardUI>())
        {
            News = new(() => !WelfareDataMgr.Instance.DiamondWeekCard.IsSeen, () => { }),
            ShowIf = () =>
                Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_DIAMOND_WEEK_CARD) && WelfareDataMgr.Instance.DiamondWeekCard.IsOpen,
            RedIf = () => WelfareDataMgr.Instance.DiamondWeekCard.HasAward,
            Hears = [IWelfareUI_Event.OnDiamondWeekCardChange, IDiamondWeekCardUI_Event.RefreshBtnRedPoint],
        };

    protected override Who Who => new(5842, 0.86f);
    protected override WeekCard Card => Data.DiamondWeekCard;

    protected override void Take(int day) => Requests.DiamondWeekCardAwardReq(day);

    protected override void Choose(uint day, uint option) => Requests.ChangeDiamondWeekCardReq(day, option);

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.OnDiamondWeekCardChange);

    protected override void OnCreate()
    {
        if (!Card.IsSeen)
            Requests.ClickDiamondWeekCardReq();
    }

    public override void Refresh()
    {
        base.Refresh();
        Draw(m_lots);
        var (money, count) = Data.DiamondWeekCardPrice;
        m_btnBuy.Show(!Card.IsBought);
        m_textPurchased.Show(Card.IsBought);
        m_textPurchased.Set(Translate("慢慢还，一天一颗|It comes back, a gem a day"));
        m_textTip.Set(
            !Card.IsBought ? Translate("借出去，七天里还回来，还多|Lend it for a week, and more comes back")
            : Card.Gifts.Any(gift => gift.IsOptional && !Card.IsTaken(gift)) ? Ui.GetText(ID_LABEL_DIAMOND_WEEK_CARD_SWITCH)
            : ""
        );
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(money));
        m_textBuy.Set(count);
    }

    void OnClickBuyBtn()
    {
        var (money, count) = Data.DiamondWeekCardPrice;
        if (HasChosen() && !Ui.Lacks(money, count))
            Requests.BuyDiamondWeekReq();
    }
}

/// <summary>One bundle out of several.</summary>
public sealed partial class PropSelectUI : PanelWindow
{
    uint m_picked;
    PropSelectData[] m_all = [];
    PropSelectParam? m_sure;

    public void InitUI(uint picked, PropSelectData[] all, PropSelectParam sure)
    {
        (m_picked, m_all, m_sure) = (picked, all, sure);
        RefreshLater();
    }

    public override void Refresh() => m_items.Fill(m_all, (card, bundle) =>
        {
            if (bundle.BootyList.AwardItem is not [var award, ..])
                return;
            card.m_card.Set(BootyHelper.GetBaseShowData(award));
            card.Selected = bundle.BootyID == m_picked;
            card.Click(() =>
            {
                m_picked = bundle.BootyID;
                RefreshLater();
            });
            card.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(award);
            });
        });

    void OnClickSureBtn()
    {
        if (Ui.Refuse(m_picked == 0, ID_LABEL_TRIBAL_CARNIVAL_CHOOSE_GOOD))
            return;
        m_sure?.OnSureCB?.Invoke(m_picked);
        Dismiss();
    }
}

public sealed partial class PropSelectItem : UIWindowWidget;

public sealed class WeekCardUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IGoodSignUI_Event.ShowGoodSignUI, () => Ui.Open<GoodSignUI>());
        On(ISuperMonthCardUI_Event.ShowPropSelectUI, (picked, all, sure) => Ui.Open<PropSelectUI>(w => w.InitUI(picked, all, sure)));
    }
}
