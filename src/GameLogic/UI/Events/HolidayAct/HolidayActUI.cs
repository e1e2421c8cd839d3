using static GameLogic.HolidayActType;
using static GameLogic.UiCaptions;
using static ResDef.ActivityType;

namespace GameLogic;

public sealed class HolidayActUIController : UiController
{
    public override void RegUIMessage() =>
        On(IHolidayActUI_Event.ShowHolidayActUI, type => Ui.Open<HolidayActUI>(window => window.Init(type)));
}

/// <summary>The festival, each of its parts behind a tab while it runs.</summary>
public sealed partial class HolidayActUI() : SceneWindow(Look)
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLvPageHolidayActBtn",
            FuncType.FUNC_TYPE_HOLIDAY_ACT,
            Door.Ask(IHolidayActUI_Event.ShowHolidayActUI, HolidayActType.HolidayAct_FESTIVAL_EXCHANGE)
        )
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_CUMU_CHARGE)
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_CUMU_CONSUME)
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_LIANXU_CHARGE)
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT)
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_JIZI),
            RedIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_CUMU_CONSUME) && HolidayActDataMgr.Instance.IsHavaDoneActive()
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_LIANXU_CHARGE) && HolidayActDataMgr.Instance.CheckLianXuRedNode()
                || HolidayActDataMgr.Instance.IsNeedLevelLimitGiftRed()
                || HolidayActDataMgr.Instance.CheckCanGetFestivalExchange()
                || HolidayActDataMgr.Instance.CheckIsCanGetChargeEntry()
                || GalaWarTokenDataMgr.Instance.CheckHaveRedNode(),
            Hears =
            [
                IGalaWarTokenUI_Event.OnGalaWarTokenDataChange,
                IHolidayActUI_Event.UpdataLimitChargeData,
                IHolidayActUI_Event.RefreshLianXuCharge,
                IHolidayActUI_Event.GetLianXuAwardSucc,
                IHolidayActUI_Event.UpdataCollectWordData,
                IHolidayActUI_Event.UpdataTotalChargeData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
            Make = LevelPageButton.As<MainLvPageHolidayActBtn>,
        };

    int[] m_open = [];

    /// <summary>The place is the one that the server names.</summary>
    internal static Mood Look =>
        new(Data.FestActCfg?.Banner is { Length: > 0 } place ? place : "firefly-dusk", "ember", Mood.Sparks, Song: SysMusicID.Festival);

    static HolidayActDataMgr Data => HolidayActDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IHolidayActUI_Event.UpdataLimitChargeData,
            IHolidayActUI_Event.RefreshLianXuCharge,
            IHolidayActUI_Event.UpdataCollectWordData,
            IHolidayActUI_Event.UpdataTotalChargeData,
            IHolidayActUI_Event.UpdataLevelLimitGift,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IGalaWarTokenUI_Event.OnGalaWarTokenDataChange
        );
        On(IHolidayActUI_Event.OnFestActCfgChange, ShowName);
    }

    protected override void OnCreate()
    {
        (ActivityType Type, Tab Tab)[] all =
        [
            (
                ACTIVITY_TYPE_FEST_CUMU_CHARGE,
                new Tab<HolidayTotalChargGiftUI>(
                    (int)HolidayAct_CHARGE_GIFT,
                    ID_LABEL_WELFARE_TAB_TOTALCHARGE,
                    Red: Data.CheckIsCanGetChargeEntry,
                    Icon: "lotus-lantern"
                )
            ),
            (
                ACTIVITY_TYPE_FEST_CUMU_CONSUME,
                new Tab<HolidayLimitConsumeUI>(
                    (int)HolidayAct_CONSUME_GIFT,
                    ID_LABEL_WELFARE_TAB_TOTALCOST,
                    Red: Data.IsHavaDoneActive,
                    Icon: "lantern-oil"
                )
            ),
            (
                ACTIVITY_TYPE_FEST_LIANXU_CHARGE,
                new Tab<HolidayLianXuChargeUI>(
                    (int)HolidayAct_LIANXU_CHARGE,
                    ID_LABEL_LIANXU_CHARGE_LIANXU_CHARGE,
                    Red: Data.CheckLianXuRedNode,
                    Icon: "streak"
                )
            ),
            (
                ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT,
                new Tab<HolidayLevelLimitGiftUI>(
                    (int)HolidayAct_LEVEL_LIMIT_GIFT,
                    ID_LABEL_WELFARE_TAB_SUPER_GIFT,
                    Red: Data.IsNeedLevelLimitGiftRed,
                    Icon: "basket"
                )
            ),
            (
                ACTIVITY_TYPE_FESTIVAL_JIZI,
                new Tab<HolidayCollectWordsUI>(
                    (int)HolidayAct_FESTIVAL_EXCHANGE,
                    ID_LABEL_WELFARE_TAB_GUOQING,
                    Red: Data.CheckCanGetFestivalExchange,
                    Icon: "tile-firefly"
                )
            ),
            (
                ACTIVITY_TYPE_GALA_WAR_TOKEN,
                new Tab<GalaWarTokenPageUI>(
                    (int)HolidayAct_GALA_WATTOKEN,
                    ID_LABLE_G_WAR_TOKEN_TAB_NAME,
                    FuncType.FUNC_TYPE_GALA_WAR_TOKEN,
                    GalaWarTokenDataMgr.Instance.CheckHaveRedNode,
                    "gala-token"
                )
            ),
        ];
        ShowName();
        Tab[] open = [.. all.Where(page => Game.IsOpen(page.Type)).Select(page => page.Tab)];
        m_open = [.. open.Select(tab => tab.Id)];
        if (open.Length > 0)
            SetTabs(m_goPages, open[0].Id, open);
    }

    void ShowName()
    {
        m_textFeast.Set(Data.FestActCfg?.EntranceName ?? "");
        m_imgFeast.Set(Data.FestActCfg?.EntranceIcon ?? "");
    }

    public void Init(HolidayActType type)
    {
        if (m_open.Contains((int)type))
            ShowPage((int)type);
    }

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>The phrase of the festival. Whoever finds it often enough flies home with the fireflies.</summary>
public sealed partial class HolidayCollectWordsUI()
    : WordsPage(ACTIVITY_TYPE_FESTIVAL_JIZI, HolidayActUI.Look, new(Wings: FireflyWings), IHolidayActUI_Event.UpdataCollectWordData)
{
    const uint FireflyWings = 5406;

    protected override string Sub => Translate("八句换一双翼|Eight phrases, a pair of wings");
    protected override WordPrizes Words => HolidayActDataMgr.Instance.Words;

    /// <summary>As often as he likes and can.</summary>
    protected override void Exchange(CSFestivalExchangeCfgEntry prize)
    {
        void Take(int times) => HolidayActNetMgr.Instance.SendFestivalExchangeExchangeReq(prize.DangWei, (uint)times);
        long most = prize
            .ConsumeList.Take((int)prize.ConsumeCnt)
            .Select(word => Game.Have(word.ItemID) / word.ItemCnt)
            .Append(Words.Left(prize))
            .Min();
        if (most <= 1)
        {
            Take(1);
            return;
        }
        Ui.Open<ShopBuyNewGoodsUI>(window =>
            window.InitUI(
                prize.BootyAwardList.AwardItem[0],
                (int)most,
                Take,
                [.. prize.ConsumeList.Take((int)prize.ConsumeCnt).Select(word => (word.ItemID, (long)word.ItemCnt))]
            )
        );
    }
}

/// <summary>Packs for copper and diamonds.</summary>
public sealed partial class HolidayLevelLimitGiftUI()
    : PacksPage(ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT, Mood.Lake, new(5812), IHolidayActUI_Event.UpdataLevelLimitGift)
{
    protected override string Sub => Translate("船上没人，东西是真的|Nobody aboard, but the goods are real");
    protected override PackShelf Shelf => HolidayActDataMgr.Instance.Packs;

    protected override void Buy(uint pack) => HolidayActNetMgr.Instance.SendLevelLimitGiftBuyReq(pack);
}

/// <summary>For what was spent.</summary>
public sealed partial class HolidayLimitConsumeUI()
    : StepsPage(
        ACTIVITY_TYPE_FEST_CUMU_CONSUME,
        ID_LABEL_WELFARE_LIMITCHARGE_RULE,
        Mood.Lanterns,
        new(5815),
        IHolidayActUI_Event.UpdataLimitChargeData
    )
{
    protected override long? End => Gifts.End;
    protected override string Sub => Translate("花出去的，路上都亮着|What you spend burns along the way");
    protected override StepGifts Gifts => HolidayActDataMgr.Instance.Spending;

    protected override void Take(int step) => HolidayActNetMgr.Instance.CumuConsumeAwardReq(step);
}

/// <summary>For all that was topped up.</summary>
public sealed partial class HolidayTotalChargGiftUI()
    : StepsPage(
        ACTIVITY_TYPE_FEST_CUMU_CHARGE,
        ID_LABEL_WELFARE_TOTALCHARGE_RULE,
        Mood.Fair,
        new(5811),
        IHolidayActUI_Event.UpdataTotalChargeData
    )
{
    protected override string Sub => Translate("每充一笔，水上多一盏|Each top-up sets one more afloat");
    protected override StepGifts Gifts => HolidayActDataMgr.Instance.Charging;
    protected override bool IsCharge => true;

    protected override void Take(int step) => HolidayActNetMgr.Instance.SendGetCumuChargeAwardReq(step);
}

/// <summary>For several nights of topping up.</summary>
public sealed partial class HolidayLianXuChargeUI()
    : ChargeDaysPage(ACTIVITY_TYPE_FEST_LIANXU_CHARGE, Mood.Sunset, new(5813, 1.15f), IHolidayActUI_Event.RefreshLianXuCharge)
{
    protected override ChargeDays Days => HolidayActDataMgr.Instance.Days;

    protected override void Take(bool daily, int day, int diamonds) => HolidayActNetMgr.Instance.LianXuAwardReq(daily, day, diamonds);
}
