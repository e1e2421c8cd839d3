using static GameLogic.UiCaptions;
using static ResDef.LeagueMazeEventType;

namespace GameLogic;

/// <summary>Goods below their price, for half an hour.</summary>
public sealed partial class LeagueMazeShopUI() : SceneWindow(Mood.Lanterns, 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND)
{
    const byte Shop = (byte)ShopTypeEnum.SHOP_TYPE_LEAGUE_MAZE;

    protected override void RegisterEvent() =>
        RefreshOn(IShopLogicEvent_Event.OnShopMysticalItemChange, ILeagueUI_Event.OnLeagueDataChanged);

    protected override void OnCreate()
    {
        SetRule(ID_LABEL_LEAGUE_MAZE_SHOP_RULE);
        new Who(5822).Stand(m_figure, 112, 96, Who.ToTheRight);
        m_textSay.Set(Translate("我也迷路了，所以便宜。|I am lost, too. Hence the prices."));
        m_textTime.CountDown(
            LeagueDataMgr.Instance.GetMazeShopEndTime(),
            TimeLeft.In(ID_LABEL_LEAGUE_MAZE_SHOP_TIME, TimeLeft.Auto),
            Close
        );
        LeagueNetMgr.Instance.LeagueMazeClickReq();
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

/// <summary>All that has made the two stronger or weaker.</summary>
public sealed partial class LeagueMazeBuffUI() : StallWindow(Mood.Stars, new(5814))
{
    protected override void OnCreate() =>
        Say(Translate("都记着呢。\n好的坏的，出了阵就不算了。|It is all written down.\nNone of it counts outside."));

    public override void Refresh()
    {
        var held = LeagueDataMgr.Instance.GetPlayerMazeData(0)?.EventList ?? [];
        (LeagueMazeEventType Type, int Scope)[] groups =
        [
            (LEAGUE_MAZE_EVENT_FIGHT_RATE, 1),
            (LEAGUE_MAZE_EVENT_FIGHT_RATE, 2),
            (LEAGUE_MAZE_EVENT_FIGHT_FIX, 1),
            (LEAGUE_MAZE_EVENT_FIGHT_FIX, 2),
        ];
        var sums = groups
            .Select(group => (group.Type, group.Scope, Held: Of(held, group.Type, group.Scope)))
            .Where(group => LeagueMazeBuffItem.Sum(group.Held) != 0)
            .ToList();
        m_rows.Fill(sums, (row, group) => row.Init(group.Type, group.Scope, group.Held));
        if (sums.Count == 0)
            Say(Translate("本子还是空的。\n多走几步。|The book is still empty.\nWalk a little."));
    }

    static List<(LeagueMazeEventConfig Row, int Count)> Of(IEnumerable<LeagueMazeEventEntry> held, LeagueMazeEventType type, int scope) =>
        [
            .. held.Select(entry => (LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(entry.EventID), entry.Count))
                .Where(one => one.Item1?.EventType == (int)type && one.Item1.Param[2] == scope)
                .Select(one => (one.Item1!, one.Count)),
        ];
}

public sealed partial class LeagueMazeBuffItem : UIWindowWidget
{
    internal static int Sum(IEnumerable<(LeagueMazeEventConfig Row, int Count)> held) =>
        held.Sum(one => (one.Row.Param[0] == 1 ? 1 : -1) * one.Count * (int)one.Row.Param[1]);

    public void Init(LeagueMazeEventType type, int scope, IReadOnlyList<(LeagueMazeEventConfig Row, int Count)> held)
    {
        int sum = Sum(held);
        m_imgIcon.Set(held.FirstOrDefault(one => one.Row.Param[0] == 1 == sum > 0).Row?.Icon[0] ?? (scope == 1 ? "sword" : "friends"));
        m_textTitle.Set(scope == 1 ? ID_LABEL_LEAGUE_MAZE_FIGHT : ID_LABEL_LEAGUE_MAZE_ALLFIGHT);
        m_textValue.Set(
            $"{(sum < 0 ? "-" : "+")}"
                + $"{(type == LEAGUE_MAZE_EVENT_FIGHT_RATE ? Ui.GetText(ID_LABEL_LEAGUE_MAZE_PERCENT, Math.Abs(sum)) : $"{Math.Abs(sum)}")}"
        );
        m_textValue.SetGood(sum >= 0);
    }
}

/// <summary>When the soles are through.</summary>
public sealed partial class LeagueMazeBuyStepUI() : StallWindow(Mood.Stars, new(5812))
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueConfigMgr Tables => LeagueConfigMgr.Instance;

    static LadderPriceConfig? Price =>
        LadderPriceCfgMgr.Instance.GetLadderPriceCfg(
            (int)Tables.GetMazeParam(LeagueMazeFuncID.MAZE_BUY_STEMP_LADDER_GOODSID),
            Data.GetHadBuyStepCnt() + 1
        );

    protected override void OnCreate() => Say(Translate("鞋我有。\n路得你自己走。|Shoes I have.\nThe walking is up to you."));

    public override void Refresh()
    {
        m_award.InitItem(
            BootyHelper.GetBaseShowData(
                Tables.GetMazeParam(LeagueMazeFuncID.LEAGUE_MAZE_FUNC_STEP_GOODSID),
                (int)Tables.GetMazeParam(LeagueMazeFuncID.MAZE_BUY_STEP_CNT),
                BootyItemType.BOOTY_ITEM_TYPE_GOODS
            )
        );
        m_award.Click(() => Ui.ShowItem(Tables.GetMazeParam(LeagueMazeFuncID.LEAGUE_MAZE_FUNC_STEP_GOODSID)));
        m_textLeftTime.Set($"{Translate("本周还能买|Purchases left")}: {Data.MazeStepPurchasesLeft}");
        m_cost.Set(0, 0, (CurrencyType)(Price?.CurrencyType ?? 0), Price?.CurrencyNum ?? 0);
    }

    void OnClickBuyBtn()
    {
        if (Ui.Refuse(Data.MazeStepPurchasesLeft < 1, ID_LABEL_LEAGUE_MAZE_BUY_STEP))
            return;
        m_cost.Spend(() =>
        {
            LeagueNetMgr.Instance.LeagueMazeBuyStepReq();
            Close();
        });
    }
}

public sealed partial class LeagueMazeLogUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ILeagueUI_Event.OnLeagueMazeMapDataChg);

    public override void Refresh()
    {
        if (LeagueDataMgr.Instance.GetLeagueMazeMapData() is { } map)
            m_lines.Fill(map.LogList.Take(map.LogCnt).Reverse(), (line, entry) => line.Init(entry));
    }
}

/// <summary>What the bosses of all floors leave behind.</summary>
public sealed partial class LeagueMazeAwardUI : PanelWindow
{
    public override void Refresh()
    {
        m_textTip.Set(ID_LABEL_LEAGUE_MAZE_AWARD_DEC);
        m_rows.Fill(LeagueConfigMgr.Instance.GetLeagueMazeDiffcultyConfigList(), (row, floor) =>
        {
            row.Draw(
                $"{floor.Diffculty}-{floor.Floor}",
                LeagueWelfareUI.Awards(floor.BossBootyID),
                new(default, Grey: true),
                () => { },
                Ui.GetText(ID_LABEL_LEAGUE_MAZE_MONSTER_AWARD_TIP, floor.Diffculty, floor.Floor),
                prize: IsLast(floor)
            );
            row.m_claim.Show(false);
        });
    }

    static bool IsLast(LeagueMazeDiffcultyConfig floor) =>
        LeagueConfigMgr.Instance.GetMazeDifficultyCfg((uint)floor.Diffculty, (uint)floor.Floor + 1) == null;
}

/// <summary>Three ways, one of them to be taken. Who goes back takes none.</summary>
public sealed partial class LeagueMazeMultyEventUI() : StallWindow(Mood.Vale, new(5825))
{
    protected override void RegisterEvent() => RefreshOn(ILeagueUI_Event.OnLeagueMazeMapDataChg);

    protected override void OnCreate() => Say(Translate("三条路都对。\n只是对得不一样。|All three are right.\nEach in its own way."));

    public override void Refresh()
    {
        if (LeagueDataMgr.Instance.GetPlayerMazeData(0) is { RandEventCnt: > 0 } own)
            m_cards.Fill(own.RandEventList.Take(own.RandEventCnt), (card, id) => card.Init(id, () => Choose(id)));
    }

    void Choose(int id)
    {
        LeagueNetMgr.Instance.LeagueMazeSelectEventReq(id);
        Close();
    }

    public override void Dismiss() => Choose(0);
}

/// <summary>Something happens; it only has to be looked at.</summary>
public sealed partial class LeagueMazeRandomEventUI() : StallWindow(Mood.Vale, new(5815))
{
    const float RollSeconds = 0.8f;

    public void InitUI(int id)
    {
        Say(Translate("刚才那是什么？|What was that?"));
        m_card.Init(id, Close);
        RunSteps(Roll());
    }

    IEnumerable<float> Roll()
    {
        m_card.Show(false);
        SetEffect(m_tfRoll, CommonEffectID.EffectLevelUp2);
        yield return RollSeconds;
        m_card.Show(true);
        UiMotion.Rise(m_card.Root);
    }
}

public sealed partial class MazeEventItem : UIWindowWidget
{
    public void Init(int id, Action click)
    {
        Click(click);
        if (LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(id) is not { } row)
            return;
        m_imgIcon.Set(row.Icon[0]);
        m_textTitle.Set(row.Desc);
        m_textDesc.Set(MazeText.Gain(row));
    }
}
