using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What waits for the first payment. Once it is taken, the next gift stands in its place.</summary>
public sealed partial class FirstChargeUI() : GiftOffer(Mood.Moonrise)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageFirstChargeBtn", FuncType.FUNC_TYPE_FIRST_CHARGE, Door.Ask(IWelfareUI_Event.ShowFirstChargeUI))
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_FIRST_CHARGE)
                && !WelfareDataMgr.Instance.HaveDrawFirCharge()
                && !Edition.Is("NoFirstCharge"),
            RedIf = () => WelfareDataMgr.Instance.CheckIsHaveCharge(),
            Hears = [IWelfareUI_Event.RefreshFirstCharge, IShopLogicEvent_Event.OnChargeDataChange],
            Sound = SysEffectSoundID.SysSoundClickFirstCharge,
            GoldName = true,
            Highlight = true,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.RefreshFirstCharge, IShopLogicEvent_Event.OnChargeDataChange);

    bool m_leaves;

    public override void Refresh()
    {
        if (m_leaves)
            return;
        m_leaves = Data.IsSecondChargeDue;
        if (m_leaves)
        {
            RunSteps(Leave());
            return;
        }
        var gift = Data.FirstCharge;
        m_textTitle.Set(gift.Title);
        Draw(
            new(Weapon: gift.ShowItemID),
            gift.MinTitle,
            gift.BootyList,
            gift.ShowText,
            Data.HaveDrawFirCharge() ? new(Translate("已领取|Claimed"), null)
                : Data.CheckIsHaveCharge() ? Claim(WelfareNetMgr.Instance.SendFirstChargeGiftAwardReq)
                : new(Ui.GetText(ID_LABEL_SECOND_CHARGE_BTN), TopUp),
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_FIRST_CHARGE)
        );
    }

    /// <summary>The next gift does not lie over what the first one has brought.</summary>
    IEnumerable<float> Leave()
    {
        while (UISys.Mgr.CheckWindowValid<GetRewardUI>(false))
            yield return 0.1f;
        GameEvent.Get<IWelfareUI>().ShowSecondChargeUI();
        Close();
    }

    protected override void OnDestroy()
    {
        if (!UISys.Mgr.IsRegistered<SecondChargeUI>())
            GameEvent.Get<IWelfareUI>().OnCloseFirstChargeUI();
    }
}

/// <summary>What waits once some more was paid.</summary>
public sealed partial class SecondChargeUI() : GiftOffer(Mood.Sunrise)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSecondChargeBtn", FuncType.FUNC_TYPE_SECOND_CHARGE, Door.Ask(IWelfareUI_Event.ShowSecondChargeUI))
        {
            Caption = "次充|Second Top-Up",
            ShowIf = () =>
                (WelfareDataMgr.Instance.HaveDrawFirCharge() || Edition.Is("NoFirstCharge"))
                && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SECOND_CHARGE)
                && !WelfareDataMgr.Instance.HaveDrawSecondCharge(),
            RedIf = () => WelfareDataMgr.Instance.CheckSecondChargeCanTake(),
            Hears = [IWelfareUI_Event.RefreshSecondCharge, IShopLogicEvent_Event.OnChargeDataChange],
            Chimes = true,
            GoldName = true,
            Highlight = true,
            Make = LevelPageButton.As<MainLvPageSecondChargeBtn>,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IWelfareUI_Event.RefreshSecondCharge, IShopLogicEvent_Event.OnChargeDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv(); // it knows what the sum is in vouchers

    public override void Refresh()
    {
        var gift = Data.SecondCharge;
        m_textTitle.Set(gift.ChargeLevelTitle);
        uint paid = Math.Min(gift.RequiredRmb, Data.SecondChargeCurRmb());
        Draw(
            new(Cloth: gift.ShowItemID),
            gift.MinTitle,
            gift.BootyList,
            gift.ShowText,
            Data.HaveDrawSecondCharge() ? new(Translate("已领取|Claimed"), null)
                : Data.CheckSecondChargeCanTake() ? Claim(WelfareNetMgr.Instance.SendSecondChargeGiftAwardReq)
                : new(Ui.GetText(ID_LABEL_SECOND_CHARGE_BTN2), TopUp),
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_SECOND_CHARGE)
        );
        SetBar(
            paid,
            gift.RequiredRmb,
            Ui.GetText(ID_LABEL_WELFARE_SECOND_CHARGE_VALUE_TIP, Ui.PartOfSum((int)paid), Ui.SumText((int)gift.RequiredRmb))
        );
    }

    protected override void OnDestroy() => GameEvent.Get<IWelfareUI>().OnCloseFirstChargeUI();
}

/// <summary>The royal gift is bought. Its thread is worn as what can be sewn of it.</summary>
public sealed partial class FirstChargeGiftUI() : GiftOffer(Mood.Jade with { Air = Mood.GoldDust })
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSuperFirstChargeBtn", FuncType.FUNC_TYPE_FIRST_CHARGE_GIFT, Door.Ask(IWelfareUI_Event.ShowFirstChargeGiftUI))
        {
            Caption = "豪华首充|Royal Gift",
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_LUXURY_FIRST_CHARGE)
                && ShopDataMgr.Instance.GetChargeDataEntry((int)WelfareDataMgr.Instance.LuxuryFirstChargeGoodsID)
                    is null
                        or { BuyNum: < 1 },
            Hears = [IShopLogicEvent_Event.OnChargeDataChange],
            Chimes = true,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.RefreshFirstGiftCharge,
            IShopLogicEvent_Event.OnShopDataChange,
            IShopLogicEvent_Event.OnChargeDataChange
        );

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv();

    public override void Refresh()
    {
        var gift = Data.LuxuryFirstCharge;
        if (!ShopDataMgr.Instance.IsFirstBuy((int)gift.GoodsID))
        {
            Close();
            return;
        }
        var robe = Sewn(gift.BootyList);
        m_textTitle.Set(gift.Title);
        Draw(
            new(Size: 0.86f, Cloth: robe?.FashionID ?? 0),
            gift.MinTitle,
            gift.BootyList,
            robe == null ? gift.ShowText : Translate($"线够缝一件“{robe.Name}”|Thread enough for {robe.Name}"),
            new(Ui.PriceText(gift.GoodsID, 0), () => ShopNetMsgMgr.Instance.ChargeCheckReq(gift.GoodsID, true)),
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_LUXURY_FIRST_CHARGE)
        );
    }

    /// <summary>The best robe that the gift pays for and the player does not have.</summary>
    static FashionConfig? Sewn(CSBootyAwardList awards) =>
        ItemConfigMgr
            .Instance.GetDicFashionCfg()
            .RawList.Where(look =>
                look.FashionType == (int)FashionType.ClothFashionType
                && Game.Me?.FashionData.GetFashionInfoByFashionId(look.FashionID) is not { IsActive: true }
                && awards.AwardItem.Any(award =>
                    award.AwardItemID == look.ActiveData.ConditionParam1 && award.AwardItemCnt >= look.ActiveData.ConditionParam2
                )
            )
            .MaxBy(look => (look.Quality, look.ActiveData.ConditionParam2));
}

public sealed class GiftOfferController : UiController
{
    public override void RegUIMessage()
    {
        On(IWelfareUI_Event.ShowFirstChargeUI, () => Ui.Open<FirstChargeUI>());
        On(IWelfareUI_Event.ShowSecondChargeUI, () => Ui.Open<SecondChargeUI>());
        On(IWelfareUI_Event.ShowFirstChargeGiftUI, () => Ui.Open<FirstChargeGiftUI>());
        On(IWelfareUI_Event.ShowSingleChargeUI, () => Ui.Open<SingleChargeUI>());
        On(IWelfareUI_Event.ShowTargetGiftUI, type => Ui.Open<TargetGiftUI>(w => w.UpdateGift(type)));
        On(IWelfareUI_Event.ShowXianYuHuiKuiUI, () => Ui.Open<XianYuHuiKuiUI>());
        On(IWelfareUI_Event.ShowZhaoCaiUI, show =>
        {
            if (show)
                Ui.Open<ZhaoCaiUI>();
            else
                Ui.Close<ZhaoCaiUI>();
        });
        On(IWelfareUI_Event.ShowSpecialSaleUI, () => Ui.Open<SpecialSaleGiftUI>());
    }
}

/// <summary>The offer of the first payment comes by itself once in the life of a role.</summary>
public sealed class FirstChargeProgress : OfferProgress
{
    public override bool IsShown => UISys.Mgr.IsRegistered<FirstChargeUI>() || UISys.Mgr.IsRegistered<SecondChargeUI>();

    public override void Init() => GameEvent.AddListener(IWelfareUI_Event.OnCloseFirstChargeUI, EndProgress);

    public override void StartProgress()
    {
        var welfare = WelfareDataMgr.Instance;
        if (
            !welfare.IsNeedShowFirstCharge
            || welfare.HaveDrawFirCharge()
            || !Game.IsOpen(FuncType.FUNC_TYPE_FIRST_CHARGE)
            || !Game.IsOpen(ActivityType.ACTIVITY_TYPE_FIRST_CHARGE)
        )
        {
            EndProgress();
            return;
        }
        welfare.IsNeedShowFirstCharge = false;
        if (Edition.Is("NoFirstCharge"))
            GameEvent.Get<IWelfareUI>().ShowSecondChargeUI();
        else
            GameEvent.Get<IWelfareUI>().ShowFirstChargeUI();
    }
}
