using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class FrostTreasureUIController : UiController
{
    public override void RegUIMessage() => On(IFrostTreasureUI_Event.ShowFrostTreasureMainUI, () => Ui.Open<FrostTreasureMainUI>());
}

/// <summary>A lake that has frozen over, and somebody who is still looking for his boat.</summary>
public sealed partial class FrostTreasureMainUI()
    : SceneWindow(Mood.Lake, GoldAndDiamonds | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_FROST_ADVENTURE_REEL)
{
    internal static LevelPageButton Entrance =>
        new("MainLvFrostAdventureBtn", FuncType.FUNC_TYPE_JIANG_HU_ADVENTURE, Door.Ask(IFrostTreasureUI_Event.ShowFrostTreasureMainUI))
        {
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_JIANG_HU_ADVENTURE),
            RedIf = () =>
                FrostTreasureDataMgr.Instance is var frost
                && (frost.IsHaveChessRedPoint() || frost.IsHaveShopRedPoint() || frost.IsHaveTaskRedPoint() || frost.IsHaveGiftRedPoint()),
            Hears =
            [
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
                IFrostTreasureUI_Event.OnUpdateChargeData,
                IFrostTreasureUI_Event.OnUpdateShopData,
                IFrostTreasureUI_Event.OnUpdateChessBoardData,
                IFrostTreasureUI_Event.OnUpdateEachRoundData,
                ICommUI_Event.OnActivityTaskDataUpdate,
            ],
        };

    static FrostTreasureDataMgr Data => FrostTreasureDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IFrostTreasureUI_Event.OnUpdateChessBoardData,
            IFrostTreasureUI_Event.OnUpdateEachRoundData,
            IFrostTreasureUI_Event.OnUpdateShopData,
            IFrostTreasureUI_Event.OnUpdateChargeData,
            ICommUI_Event.OnActivityTaskDataUpdate,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
        On(IFrostTreasureUI_Event.JumpSubPage, page => ShowPage((int)page));
    }

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            (int)AdventurePageEnum.AdventurePage,
            new Tab<FrostTreasureDicePage>((int)AdventurePageEnum.AdventurePage, Red: Data.IsHaveChessRedPoint, Icon: "frost-dice")
            {
                Name = Translate("冰湖|Lake"),
            },
            new Tab<FrostTreasureExchangePage>((int)AdventurePageEnum.AdventureShopPage, Red: Data.IsHaveShopRedPoint, Icon: "lantern")
            {
                Name = Translate("商店|Shop"),
            },
            new Tab<FrostTreasureTaskPage>((int)AdventurePageEnum.AdventureTaskPage, Red: Data.IsHaveTaskRedPoint, Icon: "quest")
            {
                Name = Translate("任务|Tasks"),
            },
            new Tab<FrostTreasureGiftPage>((int)AdventurePageEnum.AdventureGiftPage, Red: Data.IsHaveGiftRedPoint, Icon: "gift")
            {
                Name = Translate("礼包|Gifts"),
            }
        );

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>What whole laps bring.</summary>
public sealed partial class FrostTreasureAwardUI() : StallWindow(Mood.Moonrise, new(5812))
{
    static FrostTreasureDataMgr Data => FrostTreasureDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IFrostTreasureUI_Event.OnUpdateEachRoundData, IFrostTreasureUI_Event.OnUpdateChessBoardData);

    protected override void OnCreate() =>
        Say(Translate("你再绕一圈，替我看看北岸有没有。|Do go round once more, and look along the north shore for me."));

    public override void Refresh() =>
        m_rows.Fill(Data.Laps.OrderBy(lap => Data.IsLapTaken(lap.CompleteCnt)).ThenBy(lap => lap.CompleteCnt), (row, lap) =>
        {
            bool reached = lap.CompleteCnt <= Data.TotalRound;
            row.Draw(
                $"{Math.Min(Data.TotalRound, lap.CompleteCnt)}/{lap.CompleteCnt}",
                lap.BootyList,
                Data.IsLapTaken(lap.CompleteCnt) ? null
                    : reached ? new(ID_LABEL_TASK_GET_BTN_TIP, Dot: true)
                    : new(ID_LABEL_TASK_NOT_FINISH_BTN_TIP, Grey: true),
                () =>
                {
                    if (reached && !Data.IsLapTaken(lap.CompleteCnt))
                        FrostTreasureNetMgr.Instance.GetRoundAwardReq(lap.CompleteCnt);
                },
                prize: lap == Data.Laps.Last()
            );
        });
}

/// <summary>What the lists have in common.</summary>
public abstract class FrostPage(Mood mood, Who? who, params AnyEvent[] news)
    : ActivityPage(ActivityType.ACTIVITY_TYPE_JIANG_HU_ADVENTURE, 0, TimeLeft.Chinese, mood, who)
{
    protected static FrostTreasureDataMgr Data => FrostTreasureDataMgr.Instance;
    protected static FrostTreasureNetMgr Requests => FrostTreasureNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(news);
}

/// <summary>Some for today, some for as long as the ice holds.</summary>
public sealed partial class FrostTreasureTaskPage()
    : FrostPage(Mood.Peaks, new(5845), ICommUI_Event.OnActivityTaskDataUpdate, ICommUI_Event.OnActivityTaskCfgUpdate)
{
    protected override string Sub => Translate("干完活，冰也结实了|When all is done the ice will hold");

    protected override void OnCreate()
    {
        base.OnCreate();
        m_textDaily.CountDownAgain(
            () => IsLastDay ? null : TimeUtil.NextMidnight,
            TimeLeft.In(ID_LABEL_DAILY_TASK_COUNTDOWN, TimeLeft.Chinese)
        );
    }

    /// <summary>No tasks follow those of the last day.</summary>
    static bool IsLastDay => Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_JIANG_HU_ADVENTURE) < TimeUtil.NextMidnight;

    public override void Refresh()
    {
        m_goDaily.Show(!IsLastDay);
        m_rows.Fill(
            Data.GetAdventureDailyTaskCfg()
                .Select(task => (task, day: true))
                .Concat(Data.GetAdventureActivityTaskCfg().Select(task => (task, day: false)))
                .OrderBy(one => ActivityTaskDataMgr.Instance.CheckTaskReceive(one.task.TaskType, one.task.TaskID))
                .ThenBy(one => !ActivityTaskDataMgr.Instance.CheckTaskComplete(one.task.TaskType, one.task.TaskID)),
            (row, one) => row.Draw(one.task, title: Translate(one.day ? "今日 · |Today · " : "") + one.task.Desc)
        );
    }
}

/// <summary>Something on top of whatever was bought at that price.</summary>
public sealed partial class FrostTreasureGiftPage()
    : FrostPage(Mood.Vale, new(5844), IFrostTreasureUI_Event.OnUpdateChargeData, IShopUI_Event.OnQueryGoodsInfoRes)
{
    protected override string Sub => Translate("在哪儿花的都算|Wherever you spent it");

    protected override void OnCreate()
    {
        base.OnCreate();
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq(); // it knows how many vouchers each price is
    }

    public override void Refresh() => m_rows.Fill(Data.ChargeCfgList, (row, gift) =>
        {
            int taken = Data.GetChargeDataById(gift.GoodID)?.AwardTimes ?? 0;
            row.Draw(
                $"{taken}/{gift.AvailableTimes}",
                gift.BootyAwardList,
                taken >= gift.AvailableTimes ? null
                    : Data.CanTake(gift) ? new(ID_LABEL_TASK_GET_BTN_TIP, Dot: true)
                    : new(0, Price: Ui.GetText(ID_LABEL_THEME_SHOP_GO_TO_PAY)),
                () =>
                {
                    if (Data.CanTake(gift))
                        Requests.OnChargeDataReq(gift.GoodID);
                    else if (taken < gift.AvailableTimes)
                        GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                },
                Ui.GetText(ID_LABEL_SINGLE_CHARGE_TITLE, Ui.SumText(gift.Price))
            );
        });
}
