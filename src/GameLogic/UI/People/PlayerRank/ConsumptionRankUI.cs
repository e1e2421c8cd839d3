using static net.CSRankIDCommonList;
using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>Who spends most while the activity runs, in this world or in all, and what each place brings.</summary>
public sealed partial class ConsumptionRankUI() : RankingWindow(Mood.Sunset with { Air = Mood.GoldDust, Light = Mood.Rays })
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLvPageConsumeRankBtn",
            FuncType.FUNC_TYPE_CONSUME_RANK,
            Door.Ask(IPlayerRankUI_Event.ShowConsumptionRankUI, ConsumptionRankUIRankType.TYPE_SELF_SVR)
        )
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_CONSUM_RANK),
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_CONSUM_RANK),
            Chimes = true,
        };

    internal static LevelPageButton CrossEntrance =>
        new(
            "MainLvPageCrossSvrConsumeRankBtn",
            FuncType.FUNC_TYPE_CROSS_SVR_CONSUME_RANK,
            Door.Ask(IPlayerRankUI_Event.ShowConsumptionRankUI, ConsumptionRankUIRankType.type_CORSS_SVR)
        )
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK),
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK),
            Chimes = true,
        };

    static PlayerRankDataMgr Ranks => PlayerRankDataMgr.Instance;

    CSRankIDCommonList m_rankType;
    ActivityType m_activityType;

    protected override void RegisterEvent() => RefreshOn(IPlayerRankUI_Event.OnPlayerRankChanged);

    protected override void OnDestroy() => Ranks.ClearALLRank();

    public void InitRankType(ConsumptionRankUIRankType type)
    {
        (m_rankType, m_activityType) =
            type == ConsumptionRankUIRankType.TYPE_SELF_SVR
                ? (RANKID_PLAYER_CONSUME_ACT, ACTIVITY_TYPE_CONSUM_RANK)
                : (RANKID_PLAYER_CROSS_SVR_CONSUME_ACT, ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK);
        if (RankConfigMgr.Instance.GetRankCfgById((uint)m_rankType) is { } row)
            PlayerRankNetMgr.Instance.PlayerRankReq(m_rankType, row.MaxRecord);
        RefreshLater();
    }

    public override void Refresh()
    {
        var self = Ranks.GetCurTypeSelfInfo(m_rankType);
        var own = RankKind.Of(m_rankType).Self(m_rankType, self);
        Draw(
            Ui.GetText(m_goAwards.Active ? ID_LABEL_CONSU_RANK_AWARD_TAB : ID_LABEL_CONSU_RANK_LIST_TAB),
            Ui.GetText(ID_LABEL_CONSU_RANK_NEED_COST),
            [.. Ranks.GetPlayerCostRankList(m_rankType).Select(Row)],
            own with
            {
                Line = Next(self),
                Value = Ui.Number(Spent(self)),
            },
            self?.Ranking ?? 0
        );
        m_tiers.Fill(Ranks.GetConsumeRankAwardLis(m_rankType), (row, tier, i) =>
        {
            row.Draw(
                tier.Ranklow == tier.RankHigh ? $"{tier.Ranklow}" : $"{tier.Ranklow}-{tier.RankHigh}",
                tier.BootyAwardList,
                new(ID_LABEL_CONSU_RANK_LOW_COST, Grey: true),
                () => { },
                $"{Ui.GetText(ID_LABEL_CONSU_RANK_LOW_COST)} {Ui.Number(tier.MinConsume)}",
                prize: i == 0
            );
            row.m_claim.Show(false); // they come by letter
        });
        bool lingers = Game.Lingers(m_activityType);
        var entry = ActivityDataMgr.Instance.GetActivityEntry(m_activityType)
            ?? ActivityDataMgr.Instance.GetDelayActivityEntry((int)m_activityType);
        m_textLastTime.CountDown(entry == null ? null : entry.EndTime + (lingers ? entry.DelayTime : 0), left =>
            left <= 0
                ? Ui.GetText(ID_LABEL_WELFARE_ACTIVE_TIME_END)
                : Ui.GetText(lingers ? ID_LABEL_CONSU_RANK_END_TIP : ID_LABEL_CONSU_RANK_TIME, TimeLeft.Auto(left))
        );
    }

    static long Spent(CSSelfInfo? self) => self?.SpecParamCnt > 0 ? (long)self.SpecParam[0] : 0;

    /// <summary>A place that nobody holds shows what it takes.</summary>
    static Ranked Row(CostRankData place)
    {
        if (place.playerData is not { } player)
            return Ranked.Free(Ui.Number(place.lowCost));
        return RankKind.Of(RANKID_PLAYER_CONSUME_ACT).Player(RANKID_PLAYER_CONSUME_ACT, player) with
        {
            Value = Ui.Number(PlayerRankDataMgr.Spent(player)),
        };
    }

    /// <summary>What is still to be spent for the next place.</summary>
    string Next(CSSelfInfo? self)
    {
        const int toNextPlace = 2;
        long spent = Spent(self),
            need;
        if (self is not { Ranking: > 0 })
        {
            if (Ranks.GetConsumeRankAwardLis(m_rankType) is not [.., var last])
                return "";
            need = last.MinConsume - spent;
        }
        else if (self.Ranking == 1)
            return "";
        else if (m_rankType == RANKID_PLAYER_CROSS_SVR_CONSUME_ACT && self.SpecParamCnt > toNextPlace && self.SpecParam[toNextPlace] != 0)
            need = (long)self.SpecParam[toNextPlace];
        else if (Ranks.GetPlayerCostRankDataByRank(m_rankType, self.Ranking - 1) is { } next)
            need = next.playerData == null ? next.lowCost - spent : PlayerRankDataMgr.Spent(next.playerData) - spent + 1;
        else
            return "";
        string more = Ui.Number(Math.Max(1, need));
        return UiCaptions.Translate(
            self is { Ranking: > 0 } ? $"再花{more}，上一名|{more} more for the next place" : $"再花{more}就上榜|{more} more to be ranked"
        );
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_TIPS_CROSS_SERVER_CONSUMER_RANKINGS);

    protected override void OnClickChangeRankBtn()
    {
        m_goAwards.Show(!m_goAwards.Active);
        RefreshLater();
    }
}
