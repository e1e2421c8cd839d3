namespace GameLogic;

/// <summary>Diamonds, where they are missing. A countdown that waits for the purchase stands still meanwhile.</summary>
public sealed partial class QuickBuyUI() : StallWindow(Mood.Moonrise, new(3221))
{
    readonly int m_paid = ShopDataMgr.Instance.Paid;

    protected override void RegisterEvent()
    {
        RefreshOn(IShopLogicEvent_Event.OnShopDataChange, IShopLogicEvent_Event.OnChargeDataChange);
        On(IShopLogicEvent_Event.OnChargeDataChange, CloseOnceBought);
    }

    protected override void OnCreate()
    {
        Say(UiCaptions.Translate("石头会发光，\n人就会掏口袋。|When a stone shines,\na hand finds its pocket."));
        GameEvent.Get<IShopUI>().OnQuickBuyUIShow();
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    protected override void OnDestroy() => GameEvent.Get<IShopUI>().OnQuickBuyUIClose();

    /// <summary>Back to what it was needed for. At midnight and after a lost connection the same is told again.</summary>
    void CloseOnceBought()
    {
        if (ShopDataMgr.Instance.Paid != m_paid)
            Close();
    }

    public override void Refresh() => ShopCards.Fill(m_goods);
}

/// <summary>Copper for diamonds.</summary>
public sealed partial class QuickBuyUIGold() : StallWindow(Mood.Sunset, new(3221))
{
    protected override void RegisterEvent() => RefreshOn(IADLogic_Event.OnADDataChange, ICommUI_Event.UpdataGuaJiData);

    protected override void OnCreate() => Say(UiCaptions.Translate("铜钱嘛，\n数着数着就少了。|Copper gets fewer\nwhile you count it."));

    public override void Refresh()
    {
        int adverts =
            GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen() && AdDataMgr.Instance.CanShowAd(AdType.AD_TYPE_GOLD)
                ? AdDataMgr.Instance.GetADRemainCnt(AdType.AD_TYPE_GOLD)
                : 0;
        m_textADTip.SetOrHide(adverts > 0 ? Ui.GetText(ID_LABEL_AD_LEFT_TIME_TODAY, adverts) : null);
        ShopCards.FillGold(m_goods);
    }
}

/// <summary>Vouchers pay for everything that costs money elsewhere. They are earned; where there is a store, it has some, too.</summary>
public sealed partial class QuickBuyDJQUI() : StallWindow(Mood.Sunrise, new(5842))
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageDjqBtn", FuncType.FUNC_TYPE_COUPON, Door.To<QuickBuyDJQUI>())
        {
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON),
            Chimes = true,
        };

    sealed record Source(string Icon, string Name, string How, FuncType Func, Door Door);

    static readonly Source[] s_ways =
    [
        new(
            "calendar",
            "签到|Sign-in",
            "第七天 5 张|5 on the seventh day",
            FuncType.FUNC_TYPE_SIGN,
            Door.Ask(IWelfareUI_Event.ShowSignInUI, SignInType.SignInWelfare)
        ),
        new(
            "quest",
            "每日任务|Daily tasks",
            "全部做完 2 张|2 for all of them",
            FuncType.FUNC_TYPE_DAILY_TASK,
            Door.Ask(IWelfareUI_Event.ShowSignInUI, SignInType.DailyTask)
        ),
        new("mail", "邮件|Mail", "朋友们偶尔寄来|Friends send some now and then", FuncType.FUNC_TYPE_MAIL, Door.To<MailUI>()),
    ];

    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IShopLogicEvent_Event.OnShopDataChange,
            IShopLogicEvent_Event.OnChargeDataChange
        );

    protected override void OnCreate()
    {
        Say(UiCaptions.Translate("这纸能当钱使。\n别问我，大家都信。|This paper is money.\nDo not ask me why. Everybody believes it."));
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        m_imgDjq.Set(ShopCards.VoucherIcon);
        m_textCurNum.Set(Game.Have(ShopCards.Voucher));
        var packs = ShopDataMgr.Instance.GetDJQInfoList();
        m_packs.Root.Show(packs.Count > 0);
        m_packs.Fill(packs, (card, pack) => card.Set(
                new(
                    new()
                    {
                        Icon = pack.Icon,
                        ItemName = pack.Name,
                        Num = pack.Param1,
                        Quality = ColorQuality.COLOR_CHEN,
                    },
                    "",
                    0
                )
                {
                    Says = Ui.PriceText(pack.Price, pack.ShowPrice1, pack.ShowPrice2),
                },
                () => ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GoodsID, false)
            ));
        m_ways.Fill(s_ways.Where(way => Game.IsOpen(way.Func) && way.Door.Exists()), (row, way) =>
        {
            row.m_imgIcon.Set(way.Icon);
            row.m_textName.Set(UiCaptions.Translate(way.Name));
            row.m_textHow.Set(UiCaptions.Translate(way.How));
            row.m_btnGo.Click(() =>
            {
                Close();
                way.Door.Open();
            });
        });
    }

    void OnClickDjqBtn() => Ui.ShowItem(ShopCards.Voucher);
}
