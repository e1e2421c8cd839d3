namespace GameLogic;

/// <summary>Who is best in the world, by whatever it ranks.</summary>
public sealed partial class PlayerRankUI() : RankingWindow(Mood.Fame)
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLvPageRankBtn",
            FuncType.FUNC_TYPE_RANK,
            Door.Ask(IPlayerRankUI_Event.ShowPlayerRankUI, CSRankIDCommonList.RANKID_PLAYER_LEVEL, true)
        );

    static PlayerRankDataMgr Ranks => PlayerRankDataMgr.Instance;

    CSRankIDCommonList m_kind;

    protected override void RegisterEvent() => RefreshOn(IPlayerRankUI_Event.OnPlayerRankChanged);

    protected override void OnDestroy() => Ranks.ClearALLRank();

    public void Init(CSRankIDCommonList type, bool canChangeType)
    {
        Ranks.ClearALLRank();
        m_btnChangeRank.Interactable = canChangeType;
        Choose(type);
    }

    void Choose(CSRankIDCommonList type)
    {
        m_goTabNode.Show(false);
        bool known = RankKind.IsLeague(type) ? Ranks.GetCurTypeSelfLeagueInfo(type) != null : Ranks.GetCurTypeSelfInfo(type) != null;
        m_kind = type;
        if (!known && RankConfigMgr.Instance.GetRankCfgById((uint)type) is { } row)
        {
            if (RankKind.IsLeague(type))
                PlayerRankNetMgr.Instance.GetLeagueRankReq(type, row.MaxShow);
            else
                PlayerRankNetMgr.Instance.PlayerRankReq(type, row.MaxShow);
        }
        RefreshLater();
    }

    public override void Refresh()
    {
        var (kind, row) = (RankKind.Of(m_kind), RankConfigMgr.Instance.GetRankCfgById((uint)m_kind));
        string name = row?.RankName ?? "";
        if (RankKind.IsLeague(m_kind))
        {
            var own = Ranks.GetCurTypeSelfLeagueInfo(m_kind);
            Draw(
                name,
                Ui.GetText(kind.Title),
                WithFree(
                    Ranks.GetCurTypeLeagueRankList(m_kind).Select(league => RankKind.League(m_kind, league)),
                    own == null ? null : row
                ),
                RankKind.League(m_kind, own ?? new()),
                own == null ? 0 : Ranks.SelfLeagueRank
            );
            return;
        }
        var self = Ranks.GetCurTypeSelfInfo(m_kind);
        Draw(
            name,
            Ui.GetText(kind.Title),
            WithFree(Ranks.GetCurTypeRankList(m_kind).Select(player => kind.Player(m_kind, player)), self == null ? null : row),
            kind.Self(m_kind, self),
            self?.Ranking ?? 0
        );
    }

    /// <summary>Behind the last one the next place waits.</summary>
    /// <param name="row">null: the world has not answered yet.</param>
    static List<Ranked> WithFree(IEnumerable<Ranked> ranked, RankConfig? row)
    {
        List<Ranked> all = [.. ranked];
        if (all.Count < row?.MaxShow)
            all.Add(Ranked.Free());
        return all;
    }

    protected override void OnClickChangeRankBtn()
    {
        m_goTabNode.Show(true);
        var kinds = RankConfigMgr.Instance.RankCfgList;
        m_kinds.SetTabs([.. kinds.Select(row => row.RankName)], i => Choose((CSRankIDCommonList)kinds[i].RankID));
        m_kinds.Chosen = kinds.FindIndex(row => row.RankID == (uint)m_kind);
    }

    void OnClickTabMaskBtn() => m_goTabNode.Show(false);
}

public sealed class PlayerRankUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IPlayerRankUI_Event.ShowPlayerRankUI, (type, canChange) => Ui.Open<PlayerRankUI>(w => w.Init(type, canChange)));
        On(IPlayerRankUI_Event.ShowConsumptionRankUI, type => Ui.Open<ConsumptionRankUI>(w => w.InitRankType(type)));
    }
}
