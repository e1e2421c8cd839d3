using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Four nights on the hill: stars for coins, what brings coins, and what starlight buys.</summary>
public sealed partial class AstrologyActMainUI() : SceneWindow(Mood.StarHill)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageAstrologyActBtn", FuncType.FUNC_TYPE_ASTROLOGY_ACT, Door.To<AstrologyActMainUI>())
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT)
                    && WelfareDataMgr.Instance.AstrologyActData is var left
                    && (left.CheckHasCanGetAwardTask() || left.CheckBoxes() || left.CheckCanExchange()),
            RedIf = () =>
                WelfareDataMgr.Instance.AstrologyActData is var stars
                && (
                    stars.HasCoins
                    || stars.CheckHasCanGetAwardRechargeDangci()
                    || stars.CheckHasCanGetAwardConsumeDangci()
                    || stars.CheckHasCanGetAwardTask()
                    || stars.CheckBoxes()
                    || stars.CheckCanExchange()
                ),
            Hears =
            [
                IAstrologyActUI_Event.UpdateActData,
                IAstrologyActUI_Event.OnCountDataUpdate,
                IAstrologyActUI_Event.OnRechargeDataUpdate,
                IAstrologyActUI_Event.OnConsumeDataUpdate,
                IAstrologyActUI_Event.OnTaskDataUpdate,
                IAstrologyActUI_Event.OnBoxDataUpdate,
            ],
        };

    static AstrologyActData Data => WelfareDataMgr.Instance.AstrologyActData;

    protected override void RegisterEvent() => RefreshOn(IAstrologyActUI_Event.UpdateActData, IAstrologyActUI_Event.OnCountDataUpdate);

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            new Tab<AstrologyDrawPageUI>(
                0,
                ID_LABEL_ASTROLOGY_TAB_MAIN,
                Red: () => Data.HasCoins || Data.CheckHasCanGetAwardTask() || Data.CheckBoxes(),
                Icon: "spyglass"
            ),
            new Tab<AstrologyRechargePageUI>(
                1,
                ID_LABEL_ASTROLOGY_TAB_RECHARGE,
                Red: Data.CheckHasCanGetAwardRechargeDangci,
                Icon: "Diamond"
            ),
            new Tab<AstrologyConsumePageUI>(2, ID_LABEL_ASTROLOGY_TAB_CONSUME, Red: Data.CheckHasCanGetAwardConsumeDangci, Icon: "gift"),
            new Tab<AstrologyExchangePage>(3, ID_LABEL_ASTROLOGY_TAB_EXCHANGE, Red: Data.CheckCanExchange, Icon: "star-light")
        );

    public override void Refresh()
    {
        Pages?.RefreshDots();
        SetTitle(Pages?.GetCurShowType() == 0 ? Caption : "");
    }
}

/// <summary>A comet runs along the crown and stops at the star that answers.</summary>
public sealed partial class AstrologyDrawPageUI : ChildPageBase
{
    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT;
    const uint Comet = 240701,
        Answer = 240702;
    const int Laps = 1;
    const float Between = 0.14f,
        Rest = 0.9f;

    /// <summary>The moon, then the stars of the crown from left to right.</summary>
    static readonly Vector2[] s_spots =
    [
        new(0, 42),
        new(-256, -4),
        new(-222, 122),
        new(-124, 216),
        new(8, 250),
        new(138, 208),
        new(228, 112),
        new(254, -18),
    ];

    readonly List<CSAstrologyCellCfgEntry> m_stars = [];
    uint m_draws;

    static AstrologyActData Data => WelfareDataMgr.Instance.AstrologyActData;
    static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IAstrologyActUI_Event.UpdateActCfg, IAstrologyActUI_Event.UpdateActData, IAstrologyActUI_Event.OnCountDataUpdate);
        On(IAstrologyActUI_Event.OnDrawnSuccess, Show);
    }

    protected override void OnCreate()
    {
        new Who(5842).Stand(m_keeper, 84, 66, -158);
        m_textSay.Set(Translate("别说话，它们怕生。|Hush. They are shy."));
        m_textCountTime.CountDown(Activity, TimeLeft.Chinese);
        m_foot.Remember(Activity);
        m_foot.Promise(Translate("每十颗必有稀有，六十颗之内必得大奖|One star in ten is rare; the grand prize comes within sixty"));
        m_odds.Set(new("quest", Translate("概率|Odds"), () => Ui.Open<AstrologyChanceUI>()));
        m_records.Set(new("scroll", Translate("记录|Records"), () => Ui.Open<AstrologyRecordUI>()));
        Tween.Run(m_figure.Root, 2.4f, t => m_figure.Root.MoveTo(0, 7 * t)).Ease(Ease.InOutQuad).Repeat(-1, pingPong: true).Real();
    }

    public override void Refresh()
    {
        m_stars.Clear();
        m_stars.AddRange(Data.Cells.Take(s_spots.Length));
        if (m_stars is [{ BootyList.AwardItem: [var grand, ..] }, ..])
        {
            var what = BootyHelper.GetBaseShowData(grand);
            m_textGrand.Set(what.ItemName);
            m_goGrand.Click(() => Ui.ShowItem(grand));
            if (
                (BootyItemType)grand.AwardItemType == BootyItemType.BOOTY_ITEM_TYPE_PET
                && PetConfigMgr.Instance.GetPetBaseConfig((uint)grand.AwardItemID) is { } pet
            )
                new Who((uint)pet.ModelID).Stand(m_figure, 108, 62, -160);
        }
        m_cells.Fill(m_stars.Skip(1), (star, cell, i) =>
        {
            star.Draw(cell);
            star.Root.MoveTo(s_spots[i + 1].X, s_spots[i + 1].Y);
        });
        m_tasks.Set(
            new(
                "astro-coin",
                Translate($"星币 {Data.OwnMoneyCnt}|Coins: {Data.OwnMoneyCnt}"),
                () => Ui.Open<AstrologyTaskPageUI>(),
                Data.CheckHasCanGetAwardTask()
            )
        );
        m_textCount.Set(ID_LABEL_ASTROLOGY_DRAW_COUNT, Data.DrawnTimes);
        m_steps.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(box.DrawTimes, box.BootyList, Data.IsRewardedBoxEntry(box.DrawTimes), () =>
                    Requests.AstrologyActBoxRewardReq(box.DrawTimes)
                )),
            ],
            Data.DrawnTimes
        );
        m_foot.Set(
            new(ItemConfigMgr.Instance.GetItemIdByCurrencyType(Data.CostMoneyType), 0, 0, 0, Data.MultipDrawCnt),
            "看{0}颗|Read {0}",
            null,
            Read
        );
    }

    void Read(uint draws)
    {
        if (Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            return;
        if (Ui.Refuse(Data.OwnMoneyCnt < draws, ID_LABEL_ASTROLOGY_ITEM_NOT_ENOUGH))
            Ui.Open<AstrologyTaskPageUI>();
        else
        {
            m_draws = draws;
            Requests.AstrologyActDrawReq(draws > 1);
        }
    }

    void Show(uint last, CSBootyAwardList won)
    {
        uint draws = m_draws;
        int at = m_stars.FindIndex(star => star.CellID == last);
        m_foot.Play(at < 0 ? [] : Search(at, won), () =>
        {
            SetEffect(m_tfComet, 0u);
            foreach (var cell in m_cells)
                cell.Selected = false;
            m_foot.ShowPrizes(won, draws);
        });
    }

    IEnumerable<float> Search(int hit, CSBootyAwardList won)
    {
        SetEffect(m_tfComet, Comet);
        int from = Random.Shared.Next(s_spots.Length);
        foreach (
            float wait in Wheel.Turn(s_spots.Length, Laps, (hit - from + s_spots.Length) % s_spots.Length, i =>
                Pass((from + i) % s_spots.Length)
            )
        )
            yield return wait;
        SetEffect(m_tfComet, 0u);
        // of several, all that gave something answer; the best one last
        int[] others =
        [
            .. Enumerable
                .Range(0, m_stars.Count)
                .Where(i =>
                    i != hit
                    && m_draws > 1
                    && m_stars[i].BootyList.AwardItem is [var first, ..]
                    && won.AwardItem.Any(award => (award.AwardItemType, award.AwardItemID) == (first.AwardItemType, first.AwardItemID))
                ),
        ];
        foreach (int i in others.Append(hit))
        {
            Light(i);
            yield return Between;
        }
        yield return Rest;
    }

    void Pass(int i)
    {
        m_tfComet.MoveTo(s_spots[i].X, s_spots[i].Y);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStarPassed);
        if (i > 0 && i <= m_cells.Count)
            m_cells[i - 1].Flash();
    }

    void Light(int i)
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStarLit);
        if (i > 0)
            m_cells[i - 1].Light();
        else
        {
            SetEffect(m_tfMoon, 0u);
            SetEffect(m_tfMoon, Answer);
        }
    }
}

/// <summary>A star, and what it holds.</summary>
public sealed partial class AstrologyCellItem : UIWindowWidget
{
    const uint Answer = 240702;

    internal void Draw(CSAstrologyCellCfgEntry entry)
    {
        if (entry.BootyList.AwardItem is not [var award, ..])
            return;
        var what = BootyHelper.GetBaseShowData(award);
        m_imgIcon.Set(what.Icon);
        m_imgGlow.SetQuality("bloom", what.Quality);
        m_textNum.SetOrHide(what.Num > 1 ? ItemCard.Count(what) : null);
        Click(() => Ui.ShowItem(award));
    }

    internal void Flash() => Tween.Run(Root, 0.25f, t => Root.LocalScale = new(1.22f - 0.22f * t, 1.22f - 0.22f * t, 1));

    internal void Light()
    {
        Selected = true;
        SetEffect(m_tfBurst, 0u);
        SetEffect(m_tfBurst, Answer);
    }
}

/// <summary>How surely each star answers.</summary>
public sealed class AstrologyChanceUI() : ChancesWindow(Mood.StarHill, new(5842))
{
    public override void Refresh()
    {
        Say(Translate("我数过。每晚都不一样。|I have counted them. Never the same."));
        Draw(WelfareDataMgr.Instance.AstrologyActData.Cells.Select(cell => (cell.BootyList, cell.ShowRate)));
        Tell(("", Ui.GetText(ID_LABEL_ASTROLOGY_RULE)));
    }
}

/// <summary>The last stars that the player has read, newest first.</summary>
public sealed class AstrologyRecordUI() : RecordsWindow(Mood.StarHill, new(5842))
{
    protected override void RegisterEvent() => RefreshOn(IAstrologyActUI_Event.OnDrawnRecordUpdate);

    public override void Refresh()
    {
        SetTitle(Translate("看过的星|Stars Read"));
        Say(Translate("都记着呢，一颗也没少。|I wrote them down. None is missing."));
        Draw(
            WelfareDataMgr.Instance.AstrologyActData.DrawnRecordeList.Select(read =>
                (
                    DateTimeOffset
                        .FromUnixTimeSeconds(read.Time)
                        .LocalDateTime.ToString("HH:mm", System.Globalization.CultureInfo.InvariantCulture),
                    read.BootyList
                )
            )
        );
    }
}
