using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A stall with a few packs. The chosen one lies open: whatever is tapped below goes into its place at once.</summary>
public abstract partial class OwnPackWindow(Mood mood, Who keeper, int money = 0) : SceneWindow(mood, money)
{
    const int Tall = 128,
        Foot = 152,
        Tray = 236,
        EmptyTray = 48;

    protected static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected abstract ActivityType Activity { get; }
    protected abstract TextDefine Rule { get; }
    protected abstract IReadOnlyList<PersonalGiftData> Packs { get; }
    protected abstract string Hello { get; }

    /// <summary>0: real money.</summary>
    protected virtual CurrencyType Money => 0;
    protected abstract string Price(PersonalGiftData pack);
    protected abstract void Choose(PersonalGiftData pack, ChoiceBox box, uint what);
    protected abstract void Buy(PersonalGiftData pack);

    PersonalGiftData? Shown => Packs.ElementAtOrDefault(m_tabs.Chosen);

    protected override void OnCreate()
    {
        keeper.Stand(m_keeper, Tall, Foot, Who.ToTheRight);
        m_textHello.Set(Hello);
        m_textTime.CountDown(Game.ActivityEnd(Activity), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        m_tabs.SetTabs([.. Packs.Select(pack => pack.GoodName)], _ =>
        {
            m_boxes.Chosen = -1;
            RefreshLater();
        });
        m_boxes.OnChoose(_ => RefreshLater());
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        for (int i = 0; i < Math.Min(m_tabs.Count, Packs.Count); i++)
            m_tabs[i].SetRedNote(Packs[i] is { IsFree: true, Left: > 0 });
        if (Shown is not { } pack)
            return;
        if (m_boxes.Chosen < 0)
            m_boxes.Chosen = Math.Max(0, Array.FindIndex(pack.Boxes, box => box.IsOpen));
        m_textLeft.Set(ID_LABEL_WELFARE_LIMIT_COUNT, pack.Left, pack.LimitBuyCnt);
        m_boxes.Fill(pack.Boxes, (place, box, i) =>
        {
            place.Draw(box, i == m_boxes.Chosen);
            // nothing is to be chosen for what is settled
            if (box is { IsOpen: false, Award: { } settled })
                place.Click(() => Ui.ShowItem(settled));
        });
        var open = pack.Boxes.ElementAtOrDefault(m_boxes.Chosen);
        m_options.Fill(open is { IsOpen: true } && pack.Left > 0 ? open.Options : [], (cell, option) =>
        {
            cell.SetAward(option.awards.AwardItem.FirstOrDefault());
            cell.ShowHideSelect(option.id == open!.Picked);
            cell.Click(() => Pick(pack, open!, option.id));
            cell.Hold(held =>
            {
                if (held && option.awards.AwardItem is [var award, ..])
                    Ui.ShowItem(award);
            });
        });
        m_textHint.Set(
            Translate(
                pack.Left > 0
                    ? "点一件放进去，长按看说明|Tap to put it in, hold to read about it"
                    : "卖完了，下次出摊再来|All gone, until the stall comes back"
            )
        );
        m_goTray.Get<UiBox>()!.SetHeight(pack.Left > 0 ? Tray : EmptyTray);
        m_btnBuy.Show(pack.Left > 0);
        m_btnBuy.Gray(!pack.IsCanBuy);
        m_goGone.Show(pack.Left == 0);
        m_textPrice.Set(pack.IsFree ? Ui.GetText(ID_LABEL_ACHIEVE_GET) : Price(pack));
        m_imgCost.Show(Money != 0 && !pack.IsFree);
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(Money));
    }

    void Pick(PersonalGiftData pack, ChoiceBox box, uint what)
    {
        if (Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            return;
        if (what != box.Picked)
            Choose(pack, box, what);
        // on to what is still empty
        int next = Array.FindIndex(pack.Boxes, other => other.Picked == 0 && other.Id != box.Id);
        if (next >= 0)
            m_boxes.Chosen = next;
        RefreshLater();
    }

    void OnClickRuleBtn() => Ui.ShowRule(Rule);

    void OnClickBuyBtn()
    {
        if (Shown is not { } pack || Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            return;
        int empty = Array.FindIndex(pack.Boxes, box => box.Picked == 0);
        if (Ui.Refuse(empty >= 0, ID_LABEL_PERSONAIL_GIFT_NOT_ALL))
        {
            m_boxes.Chosen = empty;
            RefreshLater();
        }
        else
            Buy(pack);
    }
}

/// <summary>One place of a pack, with what lies in it.</summary>
public sealed partial class OwnPackPlace : UIWindowWidget
{
    internal void Draw(ChoiceBox box, bool chosen)
    {
        Selected = chosen && box.IsOpen;
        var shown = box.Award is { } award ? BootyHelper.GetBaseShowData(award) : null;
        m_imgCard.SetQuality("card", shown?.Quality ?? ColorQuality.COLOR_BAI);
        m_imgIcon.Set(shown?.Icon ?? "plus");
        m_textNum.Set(shown?.Num > 1 ? $"×{shown.Num}" : "");
        m_textName.Set(shown?.ItemName ?? Translate("由你来挑|Yours to choose"));
        m_goOpen.Show(box.IsOpen && shown != null);
    }
}

/// <summary>What an umbrella holds, its buyer says.</summary>
public sealed partial class PersonalDiyUI() : OwnPackWindow(Mood.Lanterns, new(7003))
{
    internal static LevelPageButton Entrance =>
        new("MainLvPagePersonalDiyBtn", FuncType.FUNC_TYPE_PERSONAL_DIY, Door.To<PersonalDiyUI>())
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_CUSTOM_BAG),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_CUSTOM_BAG) && WelfareDataMgr.Instance.PerosonalGiftOpen(),
            RedIf = () => WelfareDataMgr.Instance.IsNeedPersonalGiftRed(),
            Hears = [IWelfareUI_Event.UpdatePeraonalGift],
            Chimes = true,
        };

    protected override ActivityType Activity => ActivityType.ACTIVITY_TYPE_CUSTOM_BAG;
    protected override TextDefine Rule => ID_LABEL_ACTIVITY_RULE_TIP_SRDZ;
    protected override IReadOnlyList<PersonalGiftData> Packs => Data.GetPersonalGiftList();
    protected override string Hello => Translate("伞面都一样。\n伞里装什么，你说了算。|They all look the same.\nWhat is inside, you say.");

    protected override string Price(PersonalGiftData pack) => Ui.PriceText(pack.GiftID, pack.Price);

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdatePeraonalGift, IShopLogicEvent_Event.OnShopDataChange);

    protected override void Choose(PersonalGiftData pack, ChoiceBox box, uint what) =>
        WelfareNetMgr.Instance.ChangeCustomBagReq(pack.GiftID, box.Id, what);

    protected override void Buy(PersonalGiftData pack)
    {
        if (pack.IsFree)
            WelfareNetMgr.Instance.GetFreeReq(pack.GiftID);
        else
            ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GiftID, true);
    }
}

/// <summary>Stones for diamonds: which ones, the buyer says.</summary>
public sealed partial class DiamondDiyUI() : OwnPackWindow(Mood.Stars, new(5825), GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageDiamondDiyBtn", FuncType.FUNC_TYPE_PERSONAL_DIAMOND_DIY, Door.To<DiamondDiyUI>())
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_PERSON_DIAMOND_DIY),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_PERSON_DIAMOND_DIY) && WelfareDataMgr.Instance.DiamondGiftOpen(),
            RedIf = () => WelfareDataMgr.Instance.IsNeedDiamondGiftRed(),
            Hears = [IWelfareUI_Event.UpdateDiamondGift],
            Chimes = true,
        };

    protected override ActivityType Activity => ActivityType.ACTIVITY_TYPE_PERSON_DIAMOND_DIY;
    protected override TextDefine Rule => ID_LABEL_ACTIVITY_RULE_TIP_ZZDZ;
    protected override IReadOnlyList<PersonalGiftData> Packs => Data.GetDiamondGiftList();
    protected override string Hello => Translate("石头不说话。\n挑它的人，总有话说。|Stones are silent.\nThose who choose them are not.");
    protected override CurrencyType Money => CurrencyType.CURRENCY_DIAMOND;

    protected override string Price(PersonalGiftData pack) => Ui.Number(pack.Price);

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdateDiamondGift);

    protected override void Choose(PersonalGiftData pack, ChoiceBox box, uint what) =>
        WelfareNetMgr.Instance.DiamondDiyChangeReq(pack.GiftID, box.Id, what);

    protected override void Buy(PersonalGiftData pack)
    {
        if (!Ui.Lacks(Money, pack.Price))
            WelfareNetMgr.Instance.DiamondDiyFreeDataReq(pack.GiftID);
    }
}
