using static GameLogic.UiCaptions;
using static net.TurnTableType;

namespace GameLogic;

public sealed class LuckWheelUIController : UiController
{
    public override void RegUIMessage() => On(ILuckWheelUI_Event.ShowLuckWheelUI, () => Ui.Open<LuckWheelUI>());
}

/// <summary>The helm of an old ferry and two wheels like it: a tab for each that has prizes.</summary>
public sealed partial class LuckWheelUI() : SceneWindow(Mood.Stars, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageWheelBtn", FuncType.FUNC_TYPE_WHEEL, Door.Ask(ILuckWheelUI_Event.ShowLuckWheelUI))
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_TURNTABLE)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_TURNTABLE)
                    && (
                        LuckWheelDataMgr.Instance.CheckBoxCanGet()
                        || LuckWheelDataMgr.Instance.IsFreeTurnWheelbyType((int)TURN_TABLE_TYPE_CHARGE)
                    ),
            RedIf = () => LuckWheelDataMgr.Instance.CheckBoxCanGet() || LuckWheelDataMgr.Instance.IsFreeTurnWheel(),
            Hears = [ILuckWheelUI_Event.ReFreshTableCellData, ILuckWheelUI_Event.ReFreshBoxData],
            Chimes = true,
        };

    static LuckWheelDataMgr Data => LuckWheelDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ILuckWheelUI_Event.ReFreshTableCellData, ILuckWheelUI_Event.ReFreshBoxData);

    LuckWheelPanelBase? Page =>
        (TurnTableType)(Pages?.GetCurShowType() ?? 0) switch
        {
            TURN_TABLE_TYPE_LUCKY => Pages!.GetChildPage<LuckWheelPanelBase>(),
            TURN_TABLE_TYPE_DAREN => Pages!.GetChildPage<DarenWheelPanel>(),
            TURN_TABLE_TYPE_CHARGE => Pages!.GetChildPage<ChargeWheelPanel>(),
            _ => null,
        };

    protected override void OnCreate()
    {
        List<Tab> tabs = [];
        Add<LuckWheelPanelBase>(TURN_TABLE_TYPE_LUCKY, ID_LABEL_LUCKWHELL_TAB_LUCKLY, "func_52");
        Add<DarenWheelPanel>(TURN_TABLE_TYPE_DAREN, ID_LABEL_LUCKWHELL_TAB_DAREN, "item_240042");
        Add<ChargeWheelPanel>(TURN_TABLE_TYPE_CHARGE, ID_LABEL_LUCKWHELL_TAB_TIANXUAN, "Diamond");
        SetTabs(m_goPages, tabs.FirstOrDefault()?.Id ?? 0, [.. tabs]);

        void Add<P>(TurnTableType wheel, TextDefine name, string icon)
            where P : ChildPageBase, new()
        {
            if (Data.GetCurTableCellList((int)wheel) != null)
                tabs.Add(
                    new Tab<P>(
                        (int)wheel,
                        name,
                        Red: () => Data.CheckBoxCanGetByType((int)wheel) || Data.IsFreeTurnWheelbyType((int)wheel),
                        Icon: icon
                    )
                );
        }
    }

    public override void Refresh()
    {
        Pages?.RefreshDots();
        if (Page is not { } page)
            return;
        m_imgPlace.Set(page.Sky.Place);
        m_ribbon.Get<Image>()!.Set($"title-ribbon-{page.Sky.Tint}");
        SetTitle(Ui.GetText(page.Title));
    }
}

/// <summary>A wheel with its needle, and boxes for the number of turns.</summary>
public partial class LuckWheelPanelBase : ChildPageBase
{
    const uint Aura = 71;
    const float Seconds = 2.6f,
        Rest = 0.5f,
        Tick = 0.06f;
    const int Laps = 3;

    float m_lastAngle;
    double m_ticked;

    protected static LuckWheelDataMgr Data => LuckWheelDataMgr.Instance;
    static LuckWheelNetMgr Requests => LuckWheelNetMgr.Instance;

    protected virtual TurnTableType Wheel => TURN_TABLE_TYPE_LUCKY;
    internal virtual Mood Sky => Mood.Stars;
    internal virtual TextDefine Title => ID_LABEL_LUCKWHELL_TAB_LUCKLY;

    /// <summary>Lies in the middle.</summary>
    protected virtual string Grand => "item_diamonds_5";

    protected int Kind => (int)Wheel;

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILuckWheelUI_Event.ReFreshTableCellData,
            ILuckWheelUI_Event.ReFreshBoxData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(ILuckWheelUI_Event.TurntableTurnSucc, OnTurnTableSucc);
    }

    protected override void OnCreate()
    {
        SetEffect(m_aura, Aura);
        m_imgWheel.Set(Sky.Tint == "violet" ? "wheel" : $"wheel-{Sky.Tint}");
        m_imgPanel.Set($"panel-{Sky.Tint}");
        m_textTime.CountDown(ActivityType.ACTIVITY_TYPE_TURNTABLE, TimeLeft.Chinese);
        m_odds.Set(new("quest", Translate("概率|Odds"), () => Ui.Open<LuckWheelChanceUI>(w => w.ShowProperty(Wheel))));
        m_tasks.Set(new("daily-tasks", Translate("得转签|Tokens"), () => GameEvent.Get<IWelfareUI>().ShowSignInUI(SignInType.DailyTask)));
    }

    public override void Refresh()
    {
        if (Data.GetCurTableCellList(Kind) is not { } cells || Data.GetCurTurnTableParamCfg(Kind) is not { } price)
            return;
        var turns = Data.GetCurTurnTableTurnData(Kind);
        m_foot.Remember(Data.JumpAnimation, skips => Requests.TurnTableJumpAnimationReq(skips ? 1u : 0u));
        m_prizes.Fill(cells, (cell, entry) =>
        {
            if (entry.BootyList.AwardItem is not [var award, ..])
                return;
            cell.Set(BootyHelper.GetBaseShowData(award)!, entry.ShowRate);
            cell.Click(() => Ui.ShowItem(award));
        });
        var boxes = Data.GetCurBoxBootyCfgList(Kind) ?? [];
        m_steps.Set(
            [
                .. boxes.Select(box => new StepBox(
                    box.NeedTurnCnt,
                    box.BootyList,
                    Data.GetBoxIsAward(Kind, box.NeedTurnCnt),
                    () => Take(box),
                    box.BoxIcon
                )),
            ],
            turns.TotalTurnCnt
        );
        if (Data.GetFinalRewardEntry(Kind) is { BootyList.AwardItem: [var grand, ..] } best)
        {
            string name = BootyHelper.GetBaseShowData(grand)!.ItemName + (grand.AwardItemCnt > 1 ? $" x{grand.AwardItemCnt}" : "");
            m_imgGrand.Set(Grand);
            m_textGrand.Set(name);
            m_foot.Promise(
                turns.IsHitFinalReward != 0
                    ? Ui.GetText(ID_LABEL_LUCKWHELL_FINAL_REWARD_RECEIVED_TIP)
                    : Ui.GetText(ID_LABEL_LUCKWHELL_FINAL_REWARD_TIP, Math.Max(0, best.MinimumCntMax - turns.TotalTurnCnt), name)
            );
        }
        m_textTurns.Set(ID_LABEL_LUCKWHELL_CURRENT_TOTAL_TURN_COUNT, turns.TotalTurnCnt);
        DrawFoot(price, turns);
    }

    protected virtual void DrawFoot(CSTurnTableParamCfgEntry price, CSTurnTableEntry turns)
    {
        long free = turns.LastFreeTime + price.FreeInterval;
        m_foot.Set(
            new(price.CostItemId, (CurrencyType)price.CostMoneyType, price.CostMoneyCntOnce, price.CostMoneyCntMulty, price.MultyTurnCnt),
            "转{0}次|Spin x{0}",
            free < Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_TURNTABLE) ? free : null,
            Ask
        );
    }

    protected virtual bool MayTurn => Game.IsOpen(ActivityType.ACTIVITY_TYPE_TURNTABLE);

    protected void Ask(uint turns)
    {
        if (!Ui.Refuse(!MayTurn, ID_LABEL_WELFARE_ACTIVE_TIME_END))
            Requests.SendTurntableTurnReq((uint)Kind, turns);
    }

    void Take(CSTurnTableBoxBootyCfgEntry box)
    {
        if (!Ui.Refuse(!Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_TURNTABLE), ID_LABEL_WELFARE_ACTIVE_TIME_END_AWARD))
            Requests.SendTableBoxAwardReq((uint)Kind, box.NeedTurnCnt);
    }

    void OnTurnTableSucc(CSTurntableTurnRes res)
    {
        if (res.TurnTableType != Kind)
            return;
        uint turns = res.HitCellList.HitCellCnt,
            hit = res.HitCellList.HitCellID.FirstOrDefault();
        int at = Math.Max(0, Data.GetCurTableCellList(Kind)?.FindIndex(cell => cell.CellID == hit) ?? 0);
        m_foot.Play(Turn(at), () =>
        {
            m_lastAngle = 360f * at / Math.Max(1, m_prizes.Count);
            Light(m_lastAngle);
            m_foot.ShowPrizes(res.BootyAwardList, turns);
        });
    }

    /// <summary>Whatever the needle points at shines.</summary>
    void Light(float angle)
    {
        m_needle.LocalEuler = new(0, 0, -angle);
        int count = Math.Max(1, m_prizes.Count),
            chosen = (int)MathF.Round(angle * count / 360) % count;
        // slow enough to be heard one by one
        if (m_foot.IsTurning && chosen != m_prizes.Chosen && Time.Real > m_ticked + Tick)
        {
            m_ticked = Time.Real;
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundWheelTick);
        }
        m_prizes.Chosen = chosen;
    }

    IEnumerable<float> Turn(int hit)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundZhuangPan);
        float from = m_lastAngle,
            to = 360f * (Laps + (float)hit / Math.Max(1, m_prizes.Count));
        Tween.Run(m_needle, Seconds, t => Light(float.Lerp(from, to, t))).Ease(Ease.OutCubic).Real();
        yield return Seconds;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundWheelStop);
        yield return Rest;
    }
}

/// <summary>Dearer, and so are its prizes.</summary>
public sealed class DarenWheelPanel : LuckWheelPanelBase
{
    protected override TurnTableType Wheel => TURN_TABLE_TYPE_DAREN;
    internal override Mood Sky => Mood.Sunset;
    internal override TextDefine Title => ID_LABEL_LUCKWHELL_TAB_DAREN;
    protected override string Grand => "item_200301";
}

/// <summary>Its turns come with diamonds that are bought.</summary>
public sealed class ChargeWheelPanel : LuckWheelPanelBase
{
    protected override TurnTableType Wheel => TURN_TABLE_TYPE_CHARGE;
    internal override Mood Sky => Mood.Lake;
    internal override TextDefine Title => ID_LABEL_LUCKWHELL_TAB_TIANXUAN;
    protected override string Grand => "item_diamonds_6";

    /// <summary>Those that are left are paid for: they wait for a day longer than the wheels.</summary>
    protected override bool MayTurn => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_TURNTABLE);

    protected override void DrawFoot(CSTurnTableParamCfgEntry price, CSTurnTableEntry turns)
    {
        uint left = Data.GetCurChargeWheelCount() - Math.Min(Data.GetCurChargeWheelCount(), turns.TotalTurnCnt);
        m_foot.Set(new(0, 0, 0, 0, price.MultyTurnCnt), "转{0}次|Spin x{0}", null, draws =>
        {
            if (left >= draws)
                Ask(draws);
            else if (!Ui.Refuse(!base.MayTurn, ID_LABEL_WELFARE_ACTIVE_TIME_END))
                GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
        });
        m_textTurns.Set(
            $"{Ui.GetText(ID_LABEL_LUCKWHELL_CURRENT_TOTAL_TURN_COUNT, turns.TotalTurnCnt)}   "
                + $"{Ui.GetText(ID_LABEL_LUCKWHELL_LEFT_TIME, left)}"
        );
        if (Data.NeedBuyDiamondVal() is > 0 and var need)
            m_foot.Note(Ui.GetText(ID_LABEL_LUCKWHELL_Charge_Award_TIME, need));
    }
}

/// <summary>What is on a wheel, and how surely it comes.</summary>
public sealed class LuckWheelChanceUI() : ChancesWindow(Mood.Stars, new(5812))
{
    public void ShowProperty(TurnTableType type)
    {
        if (LuckWheelDataMgr.Instance.GetCurTableCellList((int)type) is not { } cells)
            return;
        Say(Translate("舵轮自己也想知道停在哪儿。|The helm would like to know, too, where it stops."));
        Draw(cells.Select(cell => (cell.BootyList, cell.ShowRate)));
        int best = cells.Max(cell => cell.MinimumCntMax);
        Tell(
            (
                "",
                Translate(
                    $"每十次至少一件稀有，{best}次内必得大奖。|At least one in ten is rare, and the grand prize comes within {best} turns."
                )
            )
        );
    }
}
