using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class AdTreasureUIController : UiController
{
    public override void RegUIMessage() => On(IAdvancedTreasureUI_Event.ShowAdvancedTreasureUI, () => Ui.Open<AdvancedTreasureUI>());
}

/// <summary>Whoever hits the right cell goes up: the wheel sinks away, the next one comes down, and the tower with them.</summary>
public sealed partial class AdvancedTreasureUI() : SceneWindow(Mood.Wheels, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLevelPageAdvancedTreasureBtn",
            FuncType.FUNC_TYPE_ADVANCED_TREASURE_ACT,
            Door.Ask(IAdvancedTreasureUI_Event.ShowAdvancedTreasureUI)
        )
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE)
                    && AdvancedTreasureDataMgr.Instance.CheckHaveCanTakeBox(),
            RedIf = () => AdvancedTreasureDataMgr.Instance.CheckCanFreeTurn() || AdvancedTreasureDataMgr.Instance.CheckHaveCanTakeBox(),
            Hears = [IAdvancedTreasureUI_Event.UpdateAdTData],
        };

    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE;
    const uint Aura = 71,
        Pool = 1;
    internal const int Top = 5;
    const float Climb = 0.9f,
        Rest = 0.5f,
        Far = 760,
        Zoom = 1.3f;

    int m_floor;
    bool m_paysAfterFree,
        m_isAsking;

    static AdvancedTreasureDataMgr Data => AdvancedTreasureDataMgr.Instance;
    static AdvancedTreasureNetMgr Requests => AdvancedTreasureNetMgr.Instance;
    static int Floor => Math.Clamp((int)Data.AdTreasureActData.CurrRank, 1, Top);

    static uint Param(AdvancedTreasureParam id) => (uint)Math.Max(0, Data.GetAdTreasureFuncValue((uint)id));

    protected override void RegisterEvent()
    {
        RefreshOn(
            IAdvancedTreasureUI_Event.UpdateAdTData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(IAdvancedTreasureUI_Event.AdvancedTreasureStartTurn, StartTurn);
        On(IAdvancedTreasureUI_Event.SetAdTCloseBtnOn, over =>
        {
            m_isAsking &= !over;
            RefreshLater();
        });
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfAura, Aura);
        m_foot.Remember(Activity);
        m_odds.Set(new("quest", Translate("概率|Odds"), () => Ui.Open<AdTreasureRuleUI>()));
        m_way.Set(new("compass", Translate("选宝|Choose"), ChooseTreasure));
        m_layer.OnChoose(ChooseTreasure);
    }

    public override void Refresh()
    {
        if (Data.AdTreasurePoolCfg.CfgCnt == 0 || m_isAsking || m_foot.IsTurning)
            return;
        DrawFloor(Floor);
        long free = Data.AdTreasureActData.LastFreeTime + (long)Param(AdvancedTreasureParam.FreeInterval);
        bool top = m_floor == Top;
        m_foot.Set(
            new(
                Param(AdvancedTreasureParam.Ticket),
                (CurrencyType)Param(AdvancedTreasureParam.Money),
                Param(AdvancedTreasureParam.PriceOfOne),
                Param(AdvancedTreasureParam.PriceOfFive),
                5
            ),
            top ? "取宝|Take it" : "转{0}次|Spin x{0}",
            free < Data.NextWeekTime && Game.IsOpen(Activity) ? free : null,
            Ask
        );
        // there is one thing on top, and one turn brings it
        m_foot.m_btnMany.Show(!top);
        m_foot.m_btnOne.SetQuiet(!top);
        int sure =
            (int)Param(AdvancedTreasureParam.RoundsUntilSure) * (Data.GetOneLayerCfg((uint)m_floor)?.Count ?? 0)
            - (int)Data.AdTreasureActData.CurrRankLotteryCnt;
        m_foot.Promise(
            Translate(
                top
                    ? "到顶了，转一次就是你的。|This is the top. One turn, and it is yours."
                    : $"再转{sure}次，必定上楼|Up within {sure} more spins"
            )
        );
        m_textTurns.Set(Translate($"本周转了{Data.AdTreasureActData.LotteryCnt}次|{Data.AdTreasureActData.LotteryCnt} spins this week"));
        m_textTime.CountDown(
            Data.NextWeekTime == 0 ? null : Math.Min(Data.NextWeekTime, Game.EndOrOver(Activity) ?? Data.NextWeekTime),
            TimeLeft.Chinese
        );
        m_steps.Set(
            [
                .. Data.GetAccAwardCfgDic.Values.Select(box => new StepBox(
                    box.TotalLotteryCnt,
                    box.BootyAwardList,
                    Data.CheckAccAwardIsTook(box.TotalLotteryCnt),
                    () => Requests.AdTreasureAccAwardReq(box.TotalLotteryCnt),
                    box.ICON
                )),
            ],
            Data.AdTreasureActData.LotteryCnt
        );
    }

    void DrawFloor(int floor)
    {
        if (m_floor != floor)
            Look(floor);
        m_floor = floor;
        m_layer.Refresh(Top, floor);
        m_floors.Fill(Enumerable.Range(1, Top).Reverse(), (step, n) =>
        {
            step.Selected = n == floor;
            step.m_imgStep.Set(n <= floor ? "milestone-lit" : "milestone");
            step.m_textStep.Set(n);
        });
    }

    /// <summary>From below one sees the floor of the tower, from the top the sky over it.</summary>
    void Look(float floor)
    {
        var place = m_imgPlace.Node;
        place.LocalScale = new(Zoom, Zoom, 1);
        place.MoveTo(0, ((Top + 1) / 2f - floor) / (Top - 1) * (Zoom - 1) * UISys.Design.Y);
    }

    void ChooseTreasure()
    {
        if (m_foot.IsTurning)
            return;
        BootyAwardListArray chosen = new(),
            offered = new();
        foreach (var option in Data.GetOptEntryDic.Values.Where(option => option.AwardID != 0))
        {
            if (option.AwardID == Data.AdTreasureActData.SuperAwardID)
                chosen.BootyAwardListArr.Add(option.BootyAwardList);
            offered.BootyAwardListArr.Add(option.BootyAwardList);
        }
        GameEvent
            .Get<ICommUI>()
            .ShowCommonOptionalUI(
                chosen,
                offered,
                new() { action = (_, item) => Requests.AdTreasureOptAwardReq(Pool, Data.GetAwardIDByItemId((int)item)) },
                0
            );
    }

    void Ask(uint draws)
    {
        if (Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            return;
        if (m_floor == Top && Data.AdTreasureActData.SuperAwardID == 0)
        {
            ChooseTreasure();
            return;
        }
        var all = ClientSaveData.Instance.GetSaveData<ActivitySaveData>();
        var saved = all[Activity.ToString()];
        long now = TimeUtil.GetServerSeconds();
        if (draws == 1 && Data.CheckCanFreeTurn())
            m_paysAfterFree = !TimeUtil.IsToday(saved.ShowTipTime);
        else if (draws == 1 && m_paysAfterFree && Game.Have(Param(AdvancedTreasureParam.Ticket)) == 0)
        {
            // the free turn is gone: the same tap now costs something
            Ui.Confirm(Ui.GetText(ID_LABEL_WELFARE_SPEND_DIAMOND_TIPS, Param(AdvancedTreasureParam.PriceOfOne)), () =>
            {
                saved.ShowTipTime = (int)now;
                all.Save();
                m_paysAfterFree = false;
                Send(draws);
            });
            return;
        }
        Send(draws);
    }

    /// <summary>What the draw has changed is heard before its answer, and shown after it.</summary>
    void Send(uint draws)
    {
        m_isAsking = true;
        Requests.AdTreasureDrawReq(draws);
    }

    void StartTurn()
    {
        (Data.IsFindingAward, m_isAsking) = (false, false);
        int from = m_floor,
            hit = Data.GetAwardTargetID((uint)from);
        uint draws = Data.HitCount;
        Data.IsTurning = true;
        m_foot.Play(Turn(from, hit), () =>
        {
            Data.IsTurning = false;
            DrawFloor(Floor);
            m_layer.Settle();
            if (Data.AwardList is { } won)
                m_foot.ShowPrizes(won, draws, Floor > from ? Data.PrizeLeadingUp(from) : null);
            RefreshLater();
        });
    }

    IEnumerable<float> Turn(int from, int hit)
    {
        if (from < Top)
        {
            foreach (float wait in m_layer.StartTurn(hit))
                yield return wait;
            yield return Rest;
        }
        if (Floor == from)
            yield break;
        // up, or from the top back to the gate
        int way = Floor > from ? 1 : -1;
        var wheel = m_layer.Root;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenDoor);
        Tween.Run(wheel, Climb / 2, t => wheel.MoveTo(0, -way * Far * t)).Ease(Ease.InCubic).Real();
        Tween.Run(m_imgPlace.Node, Climb, t => Look(float.Lerp(from, Floor, t))).Ease(Ease.InOutQuad).Real();
        yield return Climb / 2;
        DrawFloor(Floor);
        m_layer.Settle();
        Tween.Run(wheel, Climb / 2, t => wheel.MoveTo(0, way * Far * (1 - t))).Ease(Ease.OutCubic).Real();
        yield return Climb / 2 + Rest;
    }
}

/// <summary>The wheel of one floor, round the treasure that waits on top.</summary>
public sealed partial class AdTreasureLayerItem : UIWindowWidget
{
    const int Laps = 2;
    const uint Glow = 74;

    Action m_choose = () => { };

    static AdvancedTreasureDataMgr Data => AdvancedTreasureDataMgr.Instance;

    public void OnChoose(Action choose) => m_choose = choose;

    public void Refresh(int maxLayer, int layer)
    {
        bool top = layer == maxLayer;
        m_needle.Show(!top);
        m_prizes.Fill(top ? [] : Data.GetOneLayerCfg((uint)layer), (cell, entry) =>
        {
            if (entry.BootyAwardList.AwardItem is not [var award, ..])
                return;
            cell.m_prize.Set(BootyHelper.GetBaseShowData(award)!);
            cell.m_goUp.Show(entry.IsEnterNext != 0);
            cell.Click(() => Ui.ShowItem(award));
        });
        var chosen = Data.GetOptEntryDic.GetValueOrDefault(Data.AdTreasureActData.SuperAwardID)?.BootyAwardList.AwardItem.FirstOrDefault();
        var shown = Data.AdTreasureActData.SuperAwardID == 0 || chosen == null ? null : BootyHelper.GetBaseShowData(chosen);
        m_imgOrb.SetQuality("orb", shown?.Quality ?? ResDef.ColorQuality.COLOR_BAI);
        m_imgIcon.Set(shown?.Icon ?? "plus");
        m_textNum.SetOrHide(shown?.Num > 1 ? ItemCard.Count(shown) : null);
        m_textName.Set(shown?.ItemName ?? Translate("选塔顶的宝物|Choose a treasure"));
        m_btnOptAward.Node.LocalScale = new(Vector2.One * (top ? 1.7f : 1), 1);
        SetEffect(m_tfGlow, top ? Glow : 0u);
    }

    /// <summary>-1, or a cell that is not there: it stays where it is.</summary>
    public IEnumerable<float> StartTurn(int hit)
    {
        if (hit < 0 || hit >= m_prizes.Count)
            yield break;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundZhuangPan);
        // on from where the needle stands
        int count = m_prizes.Count,
            from = Math.Max(0, m_prizes.Chosen);
        foreach (float wait in Wheel.Turn(count, Laps, (hit - from + count) % count, i => Light((from + i) % count)))
            yield return wait;
    }

    void Light(int i)
    {
        m_prizes.Chosen = i;
        m_needle.LocalEuler = new(0, 0, -360f * i / Math.Max(1, m_prizes.Count));
    }

    public void Settle() => Root.MoveTo(0, 0);

    void OnClickOptAwardBtn() => m_choose();
}

/// <summary>How likely each cell is, floor by floor.</summary>
public sealed partial class AdTreasureRuleUI() : ChancesWindow(Mood.Cave, new(5825))
{
    static AdvancedTreasureDataMgr Data => AdvancedTreasureDataMgr.Instance;

    protected override void OnCreate()
    {
        Say(Translate("轮盘是我凿的。它停在哪儿，我也想知道。|I carved the wheels. Where they stop I should like to know, too."));
        Tell(("", Ui.GetText(ID_LABEL_ADVANCED_TREASURE_RULE_CONTENT)));
        m_tabs.SetTabs([.. Enumerable.Range(1, AdvancedTreasureUI.Top).Select(floor => Ui.GetText(ID_LABEL_BUY_ITEM_FLOOR, floor))], _ =>
            RefreshLater()
        );
    }

    public override void Refresh()
    {
        int floor = Math.Max(0, m_tabs.Chosen) + 1;
        if (floor < AdvancedTreasureUI.Top)
            Draw((Data.GetOneLayerCfg((uint)floor) ?? []).Select(cell => (cell.BootyAwardList, cell.ShowRate)));
        else
            Draw(
                Data.GetOptEntryDic.Values.Where(option => option.AwardID != 0)
                    .Select(option => (option.BootyAwardList, Translate("任选|Choose")))
            );
    }
}
