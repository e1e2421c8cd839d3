namespace GameLogic;

/// <summary>The chest that busy members fill: each may open it once a day, and all openings together open those of the week.</summary>
public sealed partial class LeagueWelfareUI() : SceneWindow(Mood.Sunrise)
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueWealDataChanged, ILeagueUI_Event.OnLeagueDataChanged);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
    }

    protected override void OnCreate() => SetEffect(m_tfAura, Mood.Rays);

    public override void Refresh()
    {
        var welfare = Data.Welfare;
        var (today, _) = Data.ChestFor(welfare.LastDayTreasureChestScore);
        var (tomorrow, missing) = Data.ChestFor(welfare.TodayTreasureChestScore);
        m_dot.Show(Data.CanDraw);
        m_btnChest.Gray(!Data.CanDraw);
        m_textTodayBoxLv.CountDown(
            Data.CheckJoinTimeIsOK() ? null : Data.FirstChestAt,
            left => string.Format(UiCaptions.Translate("你的第一个宝箱 {0} 后能开|Your first chest opens in {0}"), TimeLeft.Auto(left)),
            RefreshLater
        );
        if (Data.FirstChestAt == null || Data.CheckJoinTimeIsOK())
            m_textTodayBoxLv.Set(ID_LABEL_LEAGUE_TODAY_CHEST_LEVEL, today?.ChestLevel ?? 1);
        m_textTomorrowBoxLv.Set(ID_LABEL_LEAGUE_NEXT_DAY_CHEST_LEVEL, tomorrow?.ChestLevel ?? 1);
        if (missing < 0)
            m_textTip.Set(ID_LABEL_LEAGUE_NEXT_DAY_CHEST_MAX);
        else
            m_textTip.Set(
                ID_LABEL_LEAGUE_NEXT_DAY_CHEST_LEVEL_UP,
                welfare.TodayTreasureChestScore,
                welfare.TodayTreasureChestScore + missing,
                tomorrow!.ChestLevel + 1
            );
        m_weekly.Set(
            [
                .. LeagueConfigMgr
                    .Instance.GetLeagueWeakChestCfg((uint)Data.LeagueLevel)
                    .Select(
                        (row, i) =>
                            new StepBox(row.NeedCnt, Awards((int)row.AwardID), Data.HasDrawnWeekly((uint)i + 1), () =>
                                LeagueNetMgr.Instance.LeagueWeeklyChestReq((uint)i + 1)
                            )
                    ),
            ],
            welfare.DrawChestCount
        );
        m_rows.Fill(
            Data.Members.OrderByDescending(member => member.DailyChestScore).ThenBy(member => member.LastAddChestScoreTime),
            (row, member, i) => row.Draw(member, i + 1)
        );
    }

    internal static CSBootyAwardList Awards(int booty)
    {
        var rows = BootyConfigMgr.Instance.GetBootyConfigByBootyID(booty) ?? [];
        return new()
        {
            AwardItemCnt = rows.Count,
            AwardItem =
            [
                .. rows.Select(row => new CSBootyAwardItem
                {
                    AwardItemType = row.ItemType,
                    AwardItemID = row.ItemID,
                    AwardItemCnt = row.ItemCnt,
                }),
            ],
        };
    }

    /// <summary>While it stays shut, one may look into it.</summary>
    void OnClickChestBtn()
    {
        if (Data.CanDraw)
            LeagueNetMgr.Instance.LeagueDailyChestReq();
        else
            LookInto(Data.HasDrawn ? Data.Welfare.TodayTreasureChestScore : Data.Welfare.LastDayTreasureChestScore);
    }

    void OnClickTomorrowBtn() => LookInto(Data.Welfare.TodayTreasureChestScore);

    static void LookInto(uint score)
    {
        if (Data.ChestFor(score).Chest is { } chest)
            Ui.Open<AwardTipUI>(tip => tip.Init(Awards((int)chest.AwardID)));
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_LEAGUE_WELFARE_RULE);
}

/// <summary>Goods for what the league counts.</summary>
public sealed partial class LeagueShopUI() : SceneWindow(Mood.Market)
{
    const byte Shop = (byte)ShopTypeEnum.SHOP_TYPE_LEAGUE;

    protected override void RegisterEvent() =>
        RefreshOn(IShopLogicEvent_Event.OnShopMysticalItemChange, ILeagueUI_Event.OnLeagueDataChanged);

    protected override void OnCreate()
    {
        new Who(5844).Stand(m_figure, 112, 96, Who.ToTheRight);
        m_textSay.Set(UiCaptions.Translate("自己人，不打折。|For friends there is no discount."));
        ShopNetMsgMgr.Instance.GetShopItemReq(Shop);
    }

    public override void Refresh()
    {
        m_textMoney.Set(LeagueDataMgr.Instance.Score);
        m_cards.Fill(ShopDataMgr.Instance.GetShopItemDataByShoptype(Shop)?.ShopItemList ?? [], (card, item, i) =>
            card.SetMany(item, (uint)i)
        );
    }
}

public sealed class LeagueUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ILeagueUI_Event.ShowLeagueMainUI, () => Ui.Open<LeagueMainUI>());
        On(ILeagueUI_Event.ShowLeagueListUI, () => Ui.Open<LeagueShowLeagueListUI>());
        On(ILeagueUI_Event.ShowLeagueInfoUI, () => Ui.Open<LeagueInfoUI>());
        On(ILeagueUI_Event.ShowLeagueManagerUI, () => Ui.Open<LeagueInfoUI>(w => w.ShowKind(1)));
        On(ILeagueUI_Event.ShowLeagueLogUI, () => Ui.Open<LeagueInfoUI>(w => w.ShowKind(2)));
        On(ILeagueUI_Event.ShowBuildNewLeagueUI, () => Ui.Open<LeagueBuildLeagueUI>(w => w.Init(false)));
        On(ILeagueUI_Event.ShowLeagueChangeNameUI, () => Ui.Open<LeagueBuildLeagueUI>(w => w.Init(true)));
        On(ILeagueUI_Event.ShowLeagueChangeNoticeUI, () => Ui.Open<LeagueChangeNoticeUI>());
        On(ILeagueUI_Event.ShowLeagueChangeIconUI, () => Ui.Open<LeagueChangeIconUI>());
        On(ILeagueUI_Event.ShowLeagueAppointUI, role => Ui.Open<LeagueAppointUI>(w => w.Init(role)));
        On(ILeagueUI_Event.ShowLeagueWelfareUI, () => Ui.Open<LeagueWelfareUI>());
        Fights(
            ChapterType.CHAPTER_TYPE_LEAGUE_BOSS,
            () =>
            {
                if (LeagueDataMgr.Instance.IsEnterByLeague)
                    Ui.Open<LeagueMainUI>();
                Ui.Open<LeagueChallengeUI>();
            },
            res => Ui.Open<WorldBossResultUI>(window => window.InitUI(res)),
            Mood.Arena
        );
        On(ILeagueUI_Event.ShowLeagueChallengeUI, () => Ui.Open<LeagueChallengeUI>());
        On(ILeagueUI_Event.ShowLeagueAwardUI, () => Ui.Open<LeagueTrialAwardUI>());
        On(ILeagueUI_Event.ShowLeagueRuleUI, () => Ui.ShowRule(ID_LABEL_LEAGUE_RULE_TIP));
        On(ILeagueUI_Event.ShowLeagueShopUI, () => Ui.Open<LeagueShopUI>());
        On(ILeagueUI_Event.EnterMazeFunc, EnterMaze);
        On(ILeagueUI_Event.ShowLeagueMazeMainUI, () => Ui.Open<LeagueMazeMainUI>());
        On(ILeagueUI_Event.ShowLeagueMazeShopUI, () => Ui.Open<LeagueMazeShopUI>());
        On(ILeagueUI_Event.ShowLeagueMazeBuffUI, () => Ui.Open<LeagueMazeBuffUI>());
        On(ILeagueUI_Event.ShowLeagueMazeLogUI, () => Ui.Open<LeagueMazeLogUI>());
        On(ILeagueUI_Event.ShowLeagueMazeMultyEventUI, () => Ui.Open<LeagueMazeMultyEventUI>());
        On(ILeagueUI_Event.ShowLeagueMazeRandomEventUI, id => Ui.Open<LeagueMazeRandomEventUI>(w => w.InitUI(id)));
        On(ILeagueUI_Event.ShowLeagueMazeBuyStepUI, () =>
        {
            if (LeagueDataMgr.Instance.HadMazeMapData())
                Ui.Open<LeagueMazeBuyStepUI>();
        });
        On(ILeagueUI_Event.ShowCheckLeagueInfoUI, (league, _) => Ui.Open<LeagueCheckLeagueInfoUI>(w => w.Init(league)));
    }

    /// <summary>To where he is: on the floor, in his room, or still without one.</summary>
    static void EnterMaze()
    {
        var data = LeagueDataMgr.Instance;
        if (!Game.IsOpen(FuncType.FUNC_TYPE_LEAGUE_MAZE, tip: true))
            return;
        if (!Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE))
        {
            UISys.Mgr.ShowTipMsg(
                MainActivityConfigMgr.Instance.GetChallengeActivity((uint)FuncType.FUNC_TYPE_LEAGUE_MAZE)?.OpenTimeText
                    ?? Ui.GetText(ID_LABEL_WELFARE_ACTIVE_TIME_END)
            );
            return;
        }
        if (data.HadMazeMapData())
            Ui.Open<LeagueMazeMainUI>();
        else if (data.HadRoom())
            Ui.Open<LeagueMazeTeamUI>();
        else
            Ui.Open<LeagueMazeTeamRoomUI>();
    }
}
