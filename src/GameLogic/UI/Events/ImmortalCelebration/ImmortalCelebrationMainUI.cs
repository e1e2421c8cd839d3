using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class ImmortalCelebrationUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IImmortalCelebrationUI_Event.ShowImmortalCelebrationMainUI, () => Ui.Open<ImmortalCelebrationMainUI>());
        On(IImmortalCelebrationUI_Event.ShowSignRetroActiveUI, AskToMakeUp);
    }

    /// <summary>It costs money or a thing, whichever the fair names.</summary>
    static void AskToMakeUp(uint day)
    {
        var (kind, count) = (
            ImmortalCelebrationDataMgr.Instance.SignCfg.ReSignMoneyType,
            ImmortalCelebrationDataMgr.Instance.SignCfg.ReSignMoneyCount
        );
        var (thing, things, money, sum) = Enum.IsDefined((CurrencyType)kind)
            ? (0u, 0u, (CurrencyType)kind, count)
            : (kind, count, default, 0u);
        string price =
            sum > 0
                ? Ui.PriceMark(money, sum)
                : $"{UICommonCfg.GetRichIconName(ItemConfigDataMgr.Instance.GetItemConfig(thing)?.IconName ?? "")} {things}";
        Ui.Confirm(Ui.GetText(ID_LABEL_IMMORTAL_CELEBRATION_RETROACTIVE_DESC, price, day), () =>
            Ui.Spend(thing, things, money, sum, () => ImmortalCelebrationNetMgr.Instance.SendImmortalCelebrationSignReq(day))
        );
    }
}

/// <summary>A week above the clouds, and a target that does not mind.</summary>
public sealed partial class ImmortalCelebrationMainUI() : SceneWindow(Mood.Peaks)
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLvImmortalCelebrationBtn",
            FuncType.FUNC_TYPE_IMMORTAL_CELEBRATION,
            Door.Ask(IImmortalCelebrationUI_Event.ShowImmortalCelebrationMainUI)
        )
        {
            News = News.Daily(FuncType.FUNC_TYPE_IMMORTAL_CELEBRATION, () => ImmortalCelebrationDataMgr.Instance.HasMissedDay),
            ShowIf = () =>
                ImmortalCelebrationDataMgr.Instance.IsImmortalCelebrationOpen()
                && Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_XIANJIE_ACT)
                && TimeUtil.GetServerSeconds() < ImmortalCelebrationDataMgr.Instance.ActEndTime,
            RedIf = () =>
                ImmortalCelebrationDataMgr.Instance.CheckSevenSignRedPoint()
                || ImmortalCelebrationDataMgr.Instance.CheckShotArrowRedPoint()
                || ImmortalCelebrationDataMgr.Instance.CheckTaskRedPoint()
                || ImmortalCelebrationDataMgr.Instance.CheckGiftRedPoint(),
            Hears =
            [
                IImmortalCelebrationUI_Event.OnImmortalCelebrationSignDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationTaskDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationArcheryDataChanged,
                IImmortalCelebrationUI_Event.OnImmortalCelebrationGiftDataChanged,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        };

    static ImmortalCelebrationDataMgr Data => ImmortalCelebrationDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IImmortalCelebrationUI_Event.OnImmortalCelebrationSignDataChanged,
            IImmortalCelebrationUI_Event.OnImmortalCelebrationTaskDataChanged,
            IImmortalCelebrationUI_Event.OnImmortalCelebrationArcheryDataChanged,
            IImmortalCelebrationUI_Event.OnImmortalCelebrationGiftDataChanged,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            new Tab<SevenSignPage>(0, ID_LABEL_IMMORTAL_CELEBRATION_LOGIN, Red: Data.CheckSevenSignRedPoint, Icon: "lantern"),
            new Tab<TaskLiftPage>(1, ID_LABEL_IMMORTAL_CELEBRATION_IMPROVE_POWER, Red: Data.CheckTaskRedPoint, Icon: "quest"),
            new Tab<ShotArrowPage>(2, ID_LABEL_IMMORTAL_CELEBRATION_SHOT_ARROW, Red: Data.CheckShotArrowRedPoint, Icon: "target"),
            new Tab<WelfareGiftPage>(3, ID_LABEL_IMMORTAL_CELEBRATION_WELFARE_GIFT, Red: Data.CheckGiftRedPoint, Icon: "gift")
        );

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>What the pages that only list things have in common: who stands there, and until when.</summary>
public abstract class FairPage(Mood mood, Who? who, params AnyEvent[] news)
    : ActivityPage(ActivityType.ACTIVITY_TYPE_XIANJIE_ACT, 0, TimeLeft.Chinese, mood, who)
{
    protected static ImmortalCelebrationDataMgr Data => ImmortalCelebrationDataMgr.Instance;
    protected static ImmortalCelebrationNetMgr Requests => ImmortalCelebrationNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(news);
}

/// <summary>A gift for each day; one that was missed costs a little.</summary>
public sealed partial class SevenSignPage()
    : FairPage(Mood.Vale, new(5841, 0.86f), IImmortalCelebrationUI_Event.OnImmortalCelebrationSignDataChanged)
{
    protected override string Sub =>
        Ui.GetText(ID_LABEL_IMMORTAL_CELEBRATION_SIGN_DAY, Data.ActSignCurrentDay)
        + Translate("，错过的能补|. Missed gifts can be made up for");

    public override void Refresh()
    {
        m_textSub.Set(Sub);
        m_rows.Fill(Data.Visits.OrderBy(visit => Data.IsSignAwarded(visit.Days)).ThenBy(visit => visit.Days), (row, visit) =>
        {
            bool today = Data.IsAwardCurrentDay(visit.Days),
                late = !today && Data.IsSignAwardAchieve(visit.Days);
            row.Draw(
                Ui.GetText(ID_LABEL_AWARD_DAY, visit.Days),
                visit.BootyAwardList.FirstOrDefault(),
                Data.IsSignAwarded(visit.Days) ? null
                    : today ? new(ID_LABEL_IMMORTAL_CELEBRATION_SIGN_AWARD, Dot: true)
                    : late ? new(ID_LABEL_IMMORTAL_CELEBRATION_SIGN_RETROACTIVE)
                    : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                () =>
                {
                    if (today)
                        Requests.SendImmortalCelebrationSignReq(visit.Days);
                    else if (late)
                        GameEvent.Get<IImmortalCelebrationUI>().ShowSignRetroActiveUI(visit.Days);
                },
                prize: visit.Days == SignDays
            );
        });
    }

    static uint SignDays => Data.SignCfg.ConfigCnt;
}

/// <summary>More to do each day.</summary>
public sealed partial class TaskLiftPage() : FairPage(Mood.Maples, null, IImmortalCelebrationUI_Event.OnImmortalCelebrationTaskDataChanged)
{
    protected override string Sub => Translate("每天都有新的事做|Something new each day");

    public override void Refresh() => m_rows.Fill(Data.DisplayTaskCfgList, (row, task) =>
        {
            var state = Data.GetTaskEntry(task.Stage, task.TaskID);
            row.Draw(
                ClaimRow.Share(Math.Min(state?.Progress ?? 0, task.MaxProgress), task.MaxProgress),
                task.BootyAwardList,
                ClaimLook.Of(state?.HaveDrawn == 1, Data.CanTake(task)),
                () =>
                {
                    if (Data.CanTake(task))
                        Requests.SendImmortalCelebrationTaskReq(task.TaskID, task.Stage);
                },
                task.TaskDesc
            );
        });
}

/// <summary>One pack each day is free, others cost money.</summary>
public sealed partial class WelfareGiftPage()
    : FairPage(Mood.Market, new(5814), IImmortalCelebrationUI_Event.OnImmortalCelebrationGiftDataChanged, IShopUI_Event.OnQueryGoodsInfoRes)
{
    protected override void OnCreate()
    {
        base.OnCreate();
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq(); // it knows how many vouchers each costs
    }

    protected override string Sub => Translate("每样每天一份|One of each a day");

    public override void Refresh() =>
        m_rows.Fill(Data.Gifts.OrderBy(gift => Data.Left(gift) == 0).ThenBy(gift => gift.GiftID), (row, gift) =>
        {
            bool free = gift.SalePrice == 0;
            row.Draw(
                free ? Ui.GetText(ID_LABEL_AD_FREE) : Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Data.Left(gift)),
                gift.BootyAwardList,
                Data.Left(gift) == 0 ? null
                    : free ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : new(0, Price: Ui.PriceMark(gift.GiftID, gift.SalePrice)),
                () =>
                {
                    if (Data.Left(gift) == 0)
                        return;
                    if (free)
                        Requests.SendImmortalCelebrationBuyGiftReq(gift.GiftID);
                    else
                        ShopNetMsgMgr.Instance.ChargeCheckReq(gift.GiftID, true);
                },
                gift.GiftName
            );
        });
}
