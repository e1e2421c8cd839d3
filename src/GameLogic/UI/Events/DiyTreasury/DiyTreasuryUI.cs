using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class DiyTreasuryUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IDiyTreasuryUI_Event.ShowDiyTreasuryUI, () => Ui.Open<DiyTreasuryUI>());
        On(IDiyTreasuryUI_Event.ShowDiyTreasurySelectUI, () => Ui.Open<DiyTreasurySelectUI>());
        On(IDiyTreasuryUI_Event.ShowDiyTreasuryRuleUI, () => Ui.Open<DiyTreasuryRuleUI>());
    }
}

/// <summary>The bags swing, and those that were drawn open.</summary>
public sealed partial class DiyTreasuryUI() : SceneWindow(Mood.BagHall)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageTimeLuckBtn", FuncType.FUNC_TYPE_TIME_LUCK_ACT, Door.Ask(IDiyTreasuryUI_Event.ShowDiyTreasuryUI))
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT),
            RedIf = () => TimeLuckDataMgr.Instance.CheckHaveAwardCanGet(),
            Hears = [IDiyTreasuryUI_Event.RefreshTimeLuckDataInfo],
            Highlight = true,
        };

    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT;
    const float Swing = 0.9f,
        Between = 0.16f,
        Rest = 0.8f,
        EachWinner = 3.5f;

    /// <summary>Where each hangs, and how large it is: the golden one in the middle above.</summary>
    static readonly (Vector2 At, float Size)[] s_places =
    [
        (new(0, 184), 1.25f),
        (new(-198, 202), 1.05f),
        (new(198, 202), 1.05f),
        (new(0, 8), 0.88f),
        (new(-236, 8), 0.88f),
        (new(-118, 8), 0.88f),
        (new(118, 8), 0.88f),
        (new(236, 8), 0.88f),
        (new(-236, -184), 0.88f),
        (new(236, -184), 0.88f),
    ];

    int m_winner;

    static TimeLuckDataMgr Data => TimeLuckDataMgr.Instance;
    static TimeLuckNetMgr Requests => TimeLuckNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IDiyTreasuryUI_Event.RefreshTimeLuckDataInfo,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );

    protected override void OnCreate()
    {
        new Who(5833).Stand(m_keeper, 112, 82, -180);
        m_textTime.CountDown(Activity, TimeLeft.Chinese);
        m_foot.Remember(Activity);
        m_choose.Set(new("lucky-string", Translate("装袋|Fill"), () => Quietly(GameEvent.Get<IDiyTreasuryUI>().ShowDiyTreasurySelectUI)));
        m_odds.Set(new("quest", Translate("概率|Odds"), GameEvent.Get<IDiyTreasuryUI>().ShowDiyTreasuryRuleUI));
        RunSteps(Announce());
        if (!Data.IsFirstOpen)
            return;
        Requests.TimeLuckActClickReq();
        GameEvent.Get<IDiyTreasuryUI>().ShowDiyTreasurySelectUI();
    }

    /// <summary>Not while they swing.</summary>
    void Quietly(Action act)
    {
        if (!Ui.Refuse(m_foot.IsTurning, ID_LABEL_LUCKWHELL_NO_END))
            act();
    }

    public override void Refresh()
    {
        m_bags.Fill(Data.Bags.Take(s_places.Length), (item, bag, i) =>
        {
            item.Draw(bag, Data.Prize(bag, Data.Filled));
            item.Root.MoveTo(s_places[i].At.X, s_places[i].At.Y);
            item.Size = s_places[i].Size;
        });
        m_steps.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(
                    box.LotteryCnt,
                    box.BootyAwardList,
                    Data.IsTaken(box.LotteryCnt),
                    () => Requests.TimeLuckActRecvAwardReq(box.LotteryCnt),
                    box.BootyAwardList.AwardItem is [var first, ..] ? BootyHelper.GetBaseShowData(first).Icon : ""
                )),
            ],
            Data.AllLotteryCnt
        );
        long left = Math.Max(1, Sure - Data.LuckValue);
        m_foot.Promise(
            Translate($"再开<color=#ffe27a>{left}</color>个，必得金袋|The golden bag opens within <color=#ffe27a>{left}</color>")
        );
        m_foot.Set(Data.Price, "开{0}个|Open {0}", Data.NextFree < Game.ActivityEnd(Activity) ? Data.NextFree : null, Open);
    }

    /// <summary>With this one the golden bag opens at the latest.</summary>
    const long Sure = 60;

    /// <summary>Riceball calls out who has won, one after the other.</summary>
    IEnumerable<float> Announce()
    {
        while (true)
        {
            if (Data.Winners is { Count: > 0 } all && all[^(1 + m_winner++ % all.Count)] is var winner)
            {
                string what = BootyHelper.GetBaseShowData(winner.AwardList.AwardItem[0]).ItemName;
                m_textWinner.Set(
                    Translate($"青团报喜：{Ui.SafeName(winner.Name)}开出了{what}|Riceball calls: {Ui.SafeName(winner.Name)} has {what}")
                );
            }
            yield return EachWinner;
        }
    }

    void OnClickWinnerBtn() => Ui.Open<DiyTreasuryWinnersUI>();

    void Open(uint count)
    {
        if (!Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            Requests.TimeLuckActLotteryReq(count, reply =>
                m_foot.Play(Show(reply.HitGridData), () => m_foot.ShowPrizes(reply.BootyAwardList, count))
            );
    }

    IEnumerable<float> Show(CSTimeLuckActHitGridDataList hit)
    {
        foreach (var bag in m_bags)
            bag.Swing(Swing);
        yield return Swing;
        var bags = Data.Bags.ToList();
        foreach (
            int i in hit
                .HitGridList.Take((int)hit.HitGridCnt)
                .Select(id => bags.FindIndex(bag => bag.GridID == id))
                .Where(i => i >= 0 && i < m_bags.Count)
                .OrderDescending()
        )
        {
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBagOpened);
            m_bags[i].Open();
            yield return Between;
        }
        yield return Rest;
    }
}

/// <summary>A bag with a patch that shows what lies in it.</summary>
public sealed partial class DiyTreasuryAwardItem : UIWindowWidget
{
    const uint Opened = 240750;
    const float Angle = 11,
        Beats = 3;

    float m_size = 1;

    internal float Size
    {
        set => Root.LocalScale = new(m_size = value, value, 1);
    }

    internal void Draw(CSTimeLuckActBaseCfgEntry bag, CSBootyAwardItem? prize)
    {
        var what = prize == null ? null : BootyHelper.GetBaseShowData(prize);
        m_imgBag.Set($"lucky-bag-{Math.Clamp(bag.AwardType, 1, 3)}");
        m_imgIcon.Set(what?.Icon ?? "plus");
        m_textNum.SetOrHide(what?.Num > 1 ? ItemCard.Count(what) : null);
        Click(prize == null ? GameEvent.Get<IDiyTreasuryUI>().ShowDiyTreasurySelectUI : () => Ui.ShowItem(prize));
    }

    /// <summary>Each a little out of step with the others.</summary>
    internal void Swing(float seconds)
    {
        float late = Random.Shared.NextSingle();
        Tween.Run(Root, seconds, t => Root.LocalEuler = new(0, 0, Angle * (1 - t) * MathF.Sin((t * Beats + late * t) * MathF.Tau)));
    }

    internal void Open()
    {
        SetEffect(m_tfBurst, 0u);
        SetEffect(m_tfBurst, Opened);
        Tween.Run(Root, 0.45f, t =>
            Root.LocalScale = new(m_size * (1 + 0.28f * MathF.Sin(t * MathF.PI)), m_size * (1 + 0.28f * MathF.Sin(t * MathF.PI)), 1)
        );
    }
}

/// <summary>What lies in the bags now, and how surely each opens.</summary>
public sealed class DiyTreasuryRuleUI() : ChancesWindow(Mood.BagHall, new(5833, 1.2f))
{
    public override void Refresh()
    {
        var rack = TimeLuckDataMgr.Instance;
        Say(Translate("手气这东西，吃饱了才有。|Luck comes after supper."));
        Draw(
            rack.Bags.Select(bag => (Prize: rack.Prize(bag, rack.Filled), bag.ShowRate))
                .Where(bag => bag.Prize != null)
                .Select(bag => (BootyHelper.GetBaseShowData(bag.Prize!), bag.ShowRate))
        );
        Tell(("", Ui.GetText(ID_LABEL_TIME_LUCK_TXT6)));
    }
}

/// <summary>Who has won something rare.</summary>
public sealed class DiyTreasuryWinnersUI() : RecordsWindow(Mood.BagHall, new(5833, 1.2f))
{
    protected override void RegisterEvent() => RefreshOn(IDiyTreasuryUI_Event.RefreshTimeLuckGlobalDataInfo);

    public override void Refresh()
    {
        SetTitle(Translate("报喜|Good News"));
        Say(Translate("金袋红袋，开一个我喊一声。|Gold or red: I call each one out."));
        Draw(TimeLuckDataMgr.Instance.Winners.Select(winner => (Ui.SafeName(winner.Name), winner.AwardList)));
    }
}
