using static GameLogic.UiCaptions;
using static net.SpecialSaleModelType;

namespace GameLogic;

/// <summary>The one gift of the day. Tomorrow there is another.</summary>
public sealed partial class SpecialSaleGiftUI() : GiftOffer(Mood.Dusk with { Air = Mood.Petals })
{
    internal static LevelPageButton Entrance =>
        new("MainLvSpecialSaleBuyBtn", FuncType.FUNC_TYPE_RES_SPECIAL_SALE, Door.Ask(IWelfareUI_Event.ShowSpecialSaleUI))
        {
            WithoutFunc = true,
            ShowIf = () => WelfareDataMgr.Instance.CheckSpecialSaleGiftOpen(),
            Hears = [IWelfareUI_Event.SpecialSaleDataChange],
            Chimes = true,
            Highlight = true,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    bool m_isForSale;

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.SpecialSaleDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv();

    public override void Refresh()
    {
        if (Data.GetSpecialSaleData() is not { } sale || m_isForSale && sale.IsBuy == 1)
        {
            Close();
            return;
        }
        m_isForSale = sale.IsBuy != 1;
        var goods = ShopDataMgr.Instance.GetGoodInfo(sale.GoodID);
        if (goods != null)
            m_textTitle.Set(goods.Name);
        var price =
            sale.IsBuy == 1 ? new(Ui.GetText(ID_LABEL_TARGET_GIFT_HAS_BUY), null)
            : sale.GoodID != 0 ? new OfferDeed(Ui.PriceText(sale.GoodID, 0), () => ShopNetMsgMgr.Instance.ChargeCheckReq(sale.GoodID, true))
            : new OfferDeed(
                Ui.Number(sale.CurrencyNum),
                () =>
                {
                    if (!Ui.Lacks((CurrencyType)sale.CurrencyID, sale.CurrencyNum))
                        WelfareNetMgr.Instance.SendSpecialSaleGiftBuyReq();
                },
                UICommonCfg.GetCurrencyIconName((CurrencyType)sale.CurrencyID)
            );
        bool last = Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_RES_SPECIAL_SALE) <= sale.EndTime;
        Who who = (SpecialSaleModelType)sale.ModelType switch
        {
            Fashion => new(Size: sale.ModelScale, Cloth: sale.FashionID),
            Weapon => new(Size: sale.ModelScale, Weapon: sale.ModelID),
            Mount or Wings when sale.FashionID != 0 => Preview.Wearing(sale.FashionID) with { Size = sale.ModelScale },
            _ => new(sale.ModelID, sale.ModelScale),
        };
        Draw(
            who with
            {
                Up = sale.ModelPositionY,
            },
            Ui.Off(sale.Discount),
            sale.GoodID != 0 ? goods?.BootyList ?? new() : sale.BootyAwardList,
            Translate(last ? "今天是最后一样|The last of them" : "明天换一样|Something else tomorrow"),
            price,
            sale.EndTime
        );
    }

    protected override void OnDestroy()
    {
        GameEvent.Get<IWelfareUI>().OnSpecialSaleUIClose();
        OfferProgress.Seen();
    }
}

/// <summary>It comes by itself when no other offer has today.</summary>
public sealed class SpecialSaleProgress : OfferProgress
{
    public override bool IsShown => UISys.Mgr.IsRegistered<SpecialSaleGiftUI>();

    public override void Init() => GameEvent.AddListener(IWelfareUI_Event.OnSpecialSaleUIClose, EndProgress);

    public override void StartProgress()
    {
        if (WelfareDataMgr.Instance.CheckSpecialSaleGiftOpen())
            GameEvent.Get<IWelfareUI>().ShowSpecialSaleUI();
        else
            EndProgress();
    }
}
