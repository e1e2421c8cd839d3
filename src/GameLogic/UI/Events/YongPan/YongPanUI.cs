using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class YongPanUIController : UiController
{
    public override void RegUIMessage() => On(IWelfareUI_Event.ShowYongPanUI, () => Ui.Open<YongPanUI>());
}

/// <summary>The player turns the drum that he has reached; some prizes take him up to the next one.</summary>
public sealed partial class YongPanUI() : SceneWindow(Mood.Summit, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageYongPanBtn", FuncType.FUNC_TYPE_PEAK_ACT, Door.Ask(IWelfareUI_Event.ShowYongPanUI))
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_PEAK_ACT),
            RedIf = () => YongPanDataMgr.Instance.IsShowRed() || YongPanDataMgr.Instance.CheckHaveCanGetRoundsAward(),
            Hears = [IWelfareUI_Event.UpdateYongPanData],
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_PEAK_ACT;
    const float Rest = 0.6f,
        Smaller = 0.09f,
        Tall = 112;
    static readonly Who s_keeper = new(5824);

    /// <summary>The drum that turns. The news of where it leads has come already.</summary>
    uint m_lastLayer;

    static YongPanDataMgr Data => YongPanDataMgr.Instance;
    static YongPanNetMgr Requests => YongPanNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IWelfareUI_Event.UpdateYongPanData,
            IWelfareUI_Event.UpdateYongPanRoundAwardData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(IWelfareUI_Event.YongPanStartTurn, Turn);
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfSun, Mood.Rays);
        s_keeper.Stand(m_keeper, 88, 80, -155);
        m_foot.Remember(Type);
        m_rules.Set(new("quest", Translate("规则|Rules"), () => Ui.Open<YongPanRuleUI>()));
        m_records.Set(new("scroll", Translate("记录|Records"), () => Ui.Open<YongPanRecordUI>()));
        m_textTime.CountDown(Type, TimeLeft.Chinese);
    }

    public override void Refresh()
    {
        if (Data.YongPanData is not { } data || Data.Layers == 0)
            return;
        if (!m_foot.IsTurning)
            m_lastLayer = data.FloorCnt;
        float foot = 0;
        m_drums.Fill((int)Data.Layers, (drum, i) =>
        {
            float size = 1 - Smaller * i;
            drum.Root.LocalScale = new(size, size, 1);
            drum.Root.MoveTo(0, foot + Tall * (size - 1) / 2);
            foot += Tall * size * 0.96f;
            drum.Set(Data.GetOneLayerCfg((uint)i + 1), (uint)i + 1 == m_lastLayer, i + 1 < m_lastLayer);
        });
        if (Data.GetOneLayerCfg(Data.Layers) is [{ BootyAwardList.AwardItem: [var grand, ..] }, ..])
        {
            var shown = BootyHelper.GetBaseShowData(grand)!;
            m_grand.Set(shown, "0");
            m_grand.Click(() => Ui.ShowItem(grand));
        }
        m_foot.Promise(
            Translate(
                m_lastLayer == Data.Layers
                    ? "最高的一只了，这一下必是好东西|The highest drum: whatever comes now is good"
                    : $"在第{m_lastLayer}层。带箭头的，领你上去；最多十次|Drum {m_lastLayer}. Arrows lead up, after ten draws at the latest"
            )
        );
        m_textRoundsCnt.Set(Translate($"登顶{data.Rounds}次|{data.Rounds} times on the summit"));
        m_steps.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(
                    box.Rounds,
                    box.BootyAwardList,
                    Data.CheckRoundsAwardIsTaken(box.Rounds),
                    () => Requests.TakeRoundsAwardReq(box.Rounds),
                    box.ICON
                )),
            ],
            data.Rounds
        );
        m_foot.Set(
            new(
                YongPanDataMgr.Ticket,
                (CurrencyType)Data.YongPanCfg.CostType,
                Data.YongPanCfg.OneCostCnt,
                Data.YongPanCfg.TenCostCnt,
                Ten,
                Five
            ),
            "转{0}次|Turn x{0}",
            Data.FreeAt < Game.ActivityEnd(Type) ? Data.FreeAt : null,
            draws =>
            {
                if (!Ui.Refuse(!Game.IsOpen(Type), ID_LABEL_WELFARE_ACTIVE_TIME_END))
                    Requests.PeakActDrawReq(draws);
            }
        );
    }

    const uint Ten = 10,
        Five = 5;

    void Turn()
    {
        uint from = m_lastLayer = Data.GetLayerByOrderID(Data.FinalRewardOrder),
            draws = Data.LastDraws;
        var won = Data.AwardList;
        m_foot.Play(Spin(), () =>
        {
            uint now = Data.YongPanData?.FloorCnt ?? from;
            m_foot.ShowPrizes(won, draws, now > from ? Data.PrizeLeadingUp(from) : null);
            if (now > from)
                UISys.Mgr.ShowTipMsg(Translate($"上到第{now}层|Up to drum {now}"));
            RefreshLater();
        });
        RefreshLater();
    }

    IEnumerable<float> Spin()
    {
        if (m_lastLayer == 0 || m_lastLayer > m_drums.Count)
            yield break;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundZhuangPan);
        yield return m_drums[(int)m_lastLayer - 1].Spin(Data.FinalRewardOrder) + Rest;
    }
}

/// <summary>A drum: its prizes go round it, and the one in front counts.</summary>
public sealed partial class YongPanLayerItem : UIWindowWidget
{
    const float Seconds = 2.4f,
        Wide = 206,
        Least = 0.56f,
        MostLegible = 2;
    const int Laps = 3;

    uint[] m_prizes = [];
    float m_front;

    internal void Set(IReadOnlyList<CSPeakRewardCfgEntry> prizes, bool current, bool passed)
    {
        Selected = current;
        m_imgDrum.Set(current ? "summit-drum-lit" : "summit-drum");
        m_goPassed.Show(passed);
        if (m_prizes.Length == 0)
            m_front = Math.Max(0, prizes.ToList().FindIndex(prize => prize.IsEnterNext != 0)); // what leads up is seen first
        m_prizes = [.. prizes.Select(prize => prize.AwardNO)];
        m_cells.Fill(prizes, (cell, prize) => cell.Set(prize));
        Place(m_front);
        Click(TurnOn);
    }

    /// <summary>A tap shows what hides behind it.</summary>
    void TurnOn()
    {
        const float seconds = 0.35f;
        if (!Selected || m_front != MathF.Floor(m_front))
            return;
        float from = m_front;
        Tween.Run(Root, seconds, t => Place(from + t)).Ease(Ease.OutCubic).Real();
    }

    /// <summary>Starts to turn; returns for how long.</summary>
    internal float Spin(uint prize)
    {
        int count = Math.Max(1, m_prizes.Length);
        float from = m_front % count,
            to = Laps * count + Math.Max(0, Array.IndexOf(m_prizes, prize));
        Tween.Run(Root, Seconds, t => Place(float.Lerp(from, to, t))).Ease(Ease.OutCubic).Real();
        return Seconds;
    }

    /// <param name="front">The number of the prize in front; between two while it turns.</param>
    void Place(float front)
    {
        m_front = front;
        for (int i = 0; i < m_cells.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * (i - front) / m_cells.Count);
            var cell = m_cells[i].Root;
            cell.Active = cos > 0;
            cell.MoveTo(sin * Wide, 0);
            float size = float.Lerp(Least, 1, cos),
                legible = Math.Min(MostLegible, 1 / (size * Root.LocalScale.X));
            cell.LocalScale = new(size, size, 1);
            m_cells[i].m_prize.m_textNum.Node.LocalScale = new(legible, legible, 1); // numbers are of one size on all drums
        }
    }
}

public sealed partial class SummitPrize : UIWindowWidget
{
    internal void Set(CSPeakRewardCfgEntry prize)
    {
        m_goUp.Show(prize.IsEnterNext != 0);
        if (prize.BootyAwardList.AwardItem is not [var award, ..])
            return;
        m_prize.Set(BootyHelper.GetBaseShowData(award)!);
        m_prize.m_imgOrb.SetQuality("orb", ColorQuality.COLOR_BAI + (int)prize.DangWei); // the higher, the finer
        Click(() => Ui.ShowItem(award));
    }
}

/// <summary>What turns on each drum, told by whoever sweeps the way up.</summary>
public sealed partial class YongPanRuleUI() : ChancesWindow(Mood.Summit, new(5824, 0.7f, Up: 36))
{
    static YongPanDataMgr Data => YongPanDataMgr.Instance;

    protected override void OnCreate()
    {
        Say(Translate("往上扫，雪就往下掉。|One sweeps up, and the snow comes down."));
        Tell(("", Ui.GetText(ID_LABEL_YONGPAN_RULE_TEXT)));
        m_tabs.SetTabs(
            [.. Enumerable.Range(1, (int)Data.Layers).Select(layer => Ui.GetText(ID_LABEL_YONGPAN_RULE_GEARS_TEXT, layer))],
            Show
        );
        Show(0);
    }

    void Show(int layer) => Draw(Data.GetOneLayerCfg((uint)layer + 1).Select(prize => (prize.BootyAwardList, prize.ShowRate)));
}

public sealed partial class YongPanRecordUI() : StallWindow(Mood.Summit)
{
    static YongPanDataMgr Data => YongPanDataMgr.Instance;

    public override void Refresh()
    {
        var drawn = (Data.YongPanData?.RecordList ?? [])
            .Take((int)(Data.YongPanData?.RecordCnt ?? 0))
            .Select(prize => Data.GetRewardIDByOrderID(prize))
            .OfType<CSBootyAwardList>()
            .Where(awards => awards.AwardItemCnt > 0)
            .ToList();
        m_cards.Fill(drawn, (card, awards) => card.SetShown(BootyHelper.GetBaseShowData(awards.AwardItem[0])!));
        m_textNone.Show(drawn.Count == 0);
        m_textNone.Set(Translate("还没转过|You have not turned one yet"));
    }
}
