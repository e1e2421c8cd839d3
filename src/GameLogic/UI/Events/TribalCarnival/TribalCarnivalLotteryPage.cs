using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The drum. Each beat costs a ticket, and throws something off it.</summary>
public sealed partial class TribalCarnivalLotteryPage : ChildPageBase
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT;
    const CurrencyType Ticket = CurrencyType.CURRENCY_TRIBAL_CARNIVAL_LOOTERY_TICKET;
    const uint Aura = 71;
    const float Wide = 256,
        High = 286,
        First = -24,
        Tall = 91,
        Foot = 136,
        BeatSeconds = 0.34f,
        RestSeconds = 0.4f;

    bool m_isPlay;
    CSBootyAwardItem? m_sits;

    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;
    static TribalCarnivalNetMgr Requests => TribalCarnivalNetMgr.Instance;

    /// <summary>The one that is sure to come sits on the drum; the others lie round it.</summary>
    static CSTCLotteryCfgEntry? Grand => Data.Prizes.FirstOrDefault(prize => prize.MaxLotterCnt > 0);
    static List<CSTCLotteryCfgEntry> Others => [.. Data.Prizes.Where(prize => prize != Grand)];

    protected override void RegisterEvent()
    {
        RefreshOn(ITribalCarnivalUI_Event.OnTribalCarnivalLotteryCfgChanged, ITribalCarnivalUI_Event.OnTribalCarnivalLotteryDataChanged);
        On(ITribalCarnivalUI_Event.TurnWheelSucc, won => RunSteps(Beat(won)));
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfAura, Aura);
        UiMotion.Breathe(m_btnPlayTen.Node);
        m_textLeftTime.CountDown(Type, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        foreach (var image in (Image[])[m_imgOne, m_imgFive, m_imgTicket])
            image.Set(UICommonCfg.GetCurrencyIconName(Ticket));
    }

    public override void Refresh()
    {
        if (m_isPlay)
            return;
        var others = Others;
        m_prizes.Fill(others, (cell, prize, i) =>
        {
            var (y, x) = MathF.SinCos((First + (180 - 2 * First) * i / Math.Max(1, others.Count - 1)) * MathF.PI / 180);
            cell.Root.MoveTo(-Wide * x, High * y);
            if (prize.BootyList.AwardItem.FirstOrDefault() is not { } award)
                return;
            cell.Set(BootyHelper.GetBaseShowData(award)!);
            cell.Click(() => Ui.ShowItem(award));
        });
        var toad = Grand?.BootyList.AwardItem.FirstOrDefault();
        if (toad != m_sits && Preview.Of(toad) is { } who)
            who.Stand(m_toad, Tall, Foot, -180);
        m_sits = toad;
        m_textGrand.Set(toad == null ? "" : BootyHelper.GetBaseShowData(toad)!.ItemName);
        m_toad.Click(() =>
        {
            if (toad != null)
                Ui.ShowItem(toad);
        });
        var state = Data.LotteryData ?? new();
        m_textSure.Set(
            Translate(
                $"再敲 <color=#ffe27a>{Left(state)}</color> 下，鼓蟾一定会跳下来|It jumps down within <color=#ffe27a>{Left(state)}</color> beats"
            )
        );
        m_textTickets.Set(state.LotteryTicket);
        m_textWay.Set(ID_LABEL_TRIBAL_CARNIVAL_LOTTERY_TIPS, Data.GetParamCfgByFundID(TribalCarnivalParam.DIAMOND_TO_LOTTERY));
        m_dot.Show(state.LotteryTicket >= 5);
        m_textLotteryTimes.Set(ID_LABEL_TRIBAL_CARNIVAL_LOTTERY_TIMES, state.AllLotteryCnt);
        m_boxes.Set(
            [
                .. Data.Milestones.Select(box => new StepBox(
                    box.Milestone,
                    box.BootyList,
                    Data.IsMilestoneAwardGotten(box.Milestone),
                    () =>
                    {
                        if (!Ui.Refuse(IsOver, ID_LABEL_WELFARE_ACTIVE_TIME_END_AWARD))
                            Requests.TribalCarnivalMilestoneReq(box.Milestone);
                    },
                    box.IconName
                )),
            ],
            state.AllLotteryCnt
        );
        m_tasks.Set(new("quest", Translate("差事|Errands"), () => Ui.Open<TribalCarnivalTaskUI>(), Data.CheckTaskRedPoint()));
        m_odds.Set(new("scroll", Translate("机会|Odds"), () => Ui.Open<TribalCarnivalChanceUI>()));
    }

    /// <summary>On the day after, tickets and boxes can still be used.</summary>
    static bool IsOver => !Game.IsOpenOrLingers(Type);

    static int Left(CSTCLotteryData state) => Math.Max(1, (Grand?.MaxLotterCnt ?? 1) - state.Mileage);

    void OnClickRuleBtn() =>
        Ui.Open<ZevevOvavRuleUI>(rule =>
            rule.InitContent(
                Ui.GetText(ID_LABEL_TRIBAL_CARNIVAL_LOTTERY_TIPS2, Data.GetParamCfgByFundID(TribalCarnivalParam.DIAMOND_TO_LOTTERY))
            )
        );

    void OnClickPlayOneBtn() => Ask(1);

    void OnClickPlayTenBtn() => Ask(5);

    void Ask(uint count)
    {
        if (!m_isPlay && !Ui.Refuse(IsOver, ID_LABEL_WELFARE_ACTIVE_TIME_END) && !Ui.Lacks(Ticket, count))
            Requests.TribalCarnivalLotteryReq(count);
    }

    /// <summary>Everything jumps; what stays lit is won.</summary>
    IEnumerable<float> Beat(CSTribalCarnivalLotteryRes won)
    {
        m_isPlay = true;
        var others = Others;
        try
        {
            using var quiet = Ui.HoldTopEffects();
            int beats = won.HitGridData.HitGridCnt > 1 ? 2 : 1;
            for (int beat = 0; beat < beats; beat++)
            {
                AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
                Tween.Run(m_goDrum, BeatSeconds, t =>
                {
                    float jump = MathF.Sin(t * MathF.PI);
                    m_goDrum.LocalScale = new(1 + 0.05f * jump, 1 - 0.07f * jump, 1);
                    m_toad.Root.MoveTo(0, 46 * jump);
                    m_prizes.Root.MoveTo(0, 22 * jump);
                });
                yield return BeatSeconds;
            }
            for (int i = 0; i < m_prizes.Count; i++)
                m_prizes[i].Selected = won.HitGridData.HitGridList.Contains((uint)others[i].GridID);
            yield return RestSeconds;
        }
        finally
        {
            m_goDrum.LocalScale = Vector3.One;
            m_toad.Root.MoveTo(0, 0);
            m_prizes.Root.MoveTo(0, 0);
            for (int i = 0; i < m_prizes.Count; i++)
                m_prizes[i].Selected = false;
            m_isPlay = false;
            Ui.ShowAwards(won.BootyAwardList);
            RefreshLater();
        }
    }
}

/// <summary>What Ripple would rather have others do.</summary>
public sealed partial class TribalCarnivalTaskUI() : StallWindow(Mood.Clay, new(5845))
{
    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ITribalCarnivalUI_Event.OnTribalCarnivalLotteryDataChanged);

    protected override void OnCreate() => Say(Translate("你去忙，我看鼓。\n顺便敲两下。|You work, I mind the drum.\nI may hit it. Twice."));

    public override void Refresh() => m_rows.Fill(Data.Tasks, (row, task) =>
        {
            var state = Data.GetTaskDataByTaskId(task.TaskID);
            bool done = state.CompleteTime != 0;
            row.Draw(
                ClaimRow.Share(Math.Min(state.Progress, task.MaxProgress), task.MaxProgress),
                task.BootyList,
                ClaimLook.Of(state.HaveReceive == 1, done),
                () =>
                {
                    if (done)
                        TribalCarnivalNetMgr.Instance.TribalCarnivalRecvTaskReq(task.TaskID);
                },
                task.Desc
            );
        });
}

/// <summary>What lies round the drum, and how easily it jumps.</summary>
public sealed class TribalCarnivalChanceUI() : ChancesWindow(Mood.Clay, new(5845))
{
    protected override void OnCreate()
    {
        Say(Translate("我数过，一下都没漏。\n大概吧。|I counted every beat.\nNearly every beat."));
        Draw(TribalCarnivalDataMgr.Instance.Prizes.Select(prize => (prize.BootyList, prize.ShowWeight)));
    }
}
