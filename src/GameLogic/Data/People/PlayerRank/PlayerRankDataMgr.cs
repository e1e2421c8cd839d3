using static net.CSRankIDCommonList;

namespace GameLogic;

/// <summary>The rankings of players and guilds as the server last told them, and the places of those who spend.</summary>
public sealed class PlayerRankDataMgr : BaseLogicSys<PlayerRankDataMgr>
{
    readonly Dictionary<CSRankIDCommonList, CSSelfInfo> m_selfInfoDic = [];
    readonly Dictionary<CSRankIDCommonList, LeagueRankData> m_selfLeagueInfoDic = [];
    readonly Dictionary<CSRankIDCommonList, List<CSPlayerRankData>> m_playerRankDic = [];
    readonly Dictionary<CSRankIDCommonList, List<LeagueRankData>> m_playerLeagueRankDic = [];
    readonly Spenders m_world = new(),
        m_allWorlds = new();

    /// <summary>Awards by places, and the places with their holders.</summary>
    sealed class Spenders
    {
        public List<CSConsumeRankActBootyEntry> Awards = [];
        public readonly List<CostRankData> Places = [];
    }

    public int SelfLeagueRank { get; private set; }

    Spenders Of(CSRankIDCommonList type) => type == RANKID_PLAYER_CONSUME_ACT ? m_world : m_allWorlds;

    // ---- what the server says

    public void UpdateRankInfo(CSGetPlayerRankRes res)
    {
        var type = (CSRankIDCommonList)res.RankTypeID;
        UpdataSelfInfo(res);
        UpdatePlayerRankInfo(res);
        if (type is RANKID_PLAYER_CONSUME_ACT or RANKID_PLAYER_CROSS_SVR_CONSUME_ACT)
            UpdateCostRankData(type);
        GameEvent.Get<IPlayerRankUI>().OnPlayerRankChanged();
        GameEvent.Get<IPlayerRankUI>().OnPlayerRankChangedByType(type);
    }

    public void UpdataSelfInfo(CSGetPlayerRankRes res) => m_selfInfoDic[(CSRankIDCommonList)res.RankTypeID] = res.SelfData;

    public void UpdatePlayerRankInfo(CSGetPlayerRankRes res) =>
        Keep(m_playerRankDic, (CSRankIDCommonList)res.RankTypeID, res.RankList.Take(res.RankCnt));

    public void UpdateLeagueRankInfo(CSGetLeagueRankRes res)
    {
        var type = (CSRankIDCommonList)res.RankTypeID;
        m_selfLeagueInfoDic[type] = res.SelfRankData;
        SelfLeagueRank = res.SelfRank;
        Keep(m_playerLeagueRankDic, type, res.RankList.Take(res.RankCnt));
        GameEvent.Get<IPlayerRankUI>().OnPlayerRankChanged();
        GameEvent.Get<IPlayerRankUI>().OnPlayerRankChangedByType(type);
    }

    /// <summary>Who only asked for the best must not shorten the list for others.</summary>
    static void Keep<T>(Dictionary<CSRankIDCommonList, List<T>> lists, CSRankIDCommonList type, IEnumerable<T> news)
    {
        List<T> list = [.. news];
        if (!lists.TryGetValue(type, out var old) || list.Count >= old.Count)
            lists[type] = list;
    }

    public void HandConsumeRankActCfg(IEnumerable<CSConsumeRankActBootyEntry> awards) => SetAwards(RANKID_PLAYER_CONSUME_ACT, awards);

    public void HandCrossSvrConsumeRankActCfg(IEnumerable<CSConsumeRankActBootyEntry> awards) =>
        SetAwards(RANKID_PLAYER_CROSS_SVR_CONSUME_ACT, awards);

    void SetAwards(CSRankIDCommonList type, IEnumerable<CSConsumeRankActBootyEntry> awards)
    {
        Of(type).Awards = [.. awards];
        GameEvent.Get<IPlayerRankUI>().OnPlayerRankChanged();
    }

    // ---- what windows ask

    public CSSelfInfo? GetCurTypeSelfInfo(CSRankIDCommonList type) => m_selfInfoDic.GetValueOrDefault(type);

    public LeagueRankData? GetCurTypeSelfLeagueInfo(CSRankIDCommonList type) => m_selfLeagueInfoDic.GetValueOrDefault(type);

    public List<CSPlayerRankData> GetCurTypeRankList(CSRankIDCommonList type) => Shown(m_playerRankDic, type);

    public List<LeagueRankData> GetCurTypeLeagueRankList(CSRankIDCommonList type) => Shown(m_playerLeagueRankDic, type);

    public List<CSConsumeRankActBootyEntry> GetConsumeRankAwardLis(CSRankIDCommonList type) => Of(type).Awards;

    public List<CostRankData> GetPlayerCostRankList(CSRankIDCommonList type) => Of(type).Places;

    static List<T> Shown<T>(Dictionary<CSRankIDCommonList, List<T>> lists, CSRankIDCommonList type)
    {
        if (!lists.TryGetValue(type, out var list))
            return [];
        int most = RankConfigMgr.Instance.GetRankCfgById((uint)type)?.MaxShow ?? 0;
        if (most > 0 && list.Count > most)
            list.RemoveRange(most, list.Count - most);
        return list;
    }

    /// <summary>Beyond the places that are told, the awards still say what the next one costs.</summary>
    public CostRankData? GetPlayerCostRankDataByRank(CSRankIDCommonList type, int rank)
    {
        if (Of(type).Places.Find(place => place.rank == rank) is { } known)
            return known;
        var awards = Of(type).Awards;
        int next =
            type == RANKID_PLAYER_CROSS_SVR_CONSUME_ACT
                ? awards.FindIndex(tier => tier.Ranklow <= rank + 1 && rank + 1 < tier.RankHigh)
                : -1;
        return next < 0 ? null : new(rank, awards[Math.Max(0, next - 1)].MinConsume);
    }

    // ---- places of those who spend

    /// <summary>Whoever has spent most takes the first place that he has spent enough for.</summary>
    void UpdateCostRankData(CSRankIDCommonList type)
    {
        var (awards, places) = (Of(type).Awards, Of(type).Places);
        var row = RankConfigMgr.Instance.GetRankCfgById((uint)type);
        places.Clear();
        foreach (var tier in awards)
            for (int rank = tier.Ranklow; rank <= tier.RankHigh && places.Count < (row?.MaxRecord ?? 0); rank++)
                places.Add(new(rank, tier.MinConsume));

        bool own = type == RANKID_PLAYER_CONSUME_ACT; // the ranking over all worlds brings its own places
        var self = own ? GetCurTypeSelfInfo(type) : null;
        if (self != null)
            self.Ranking = 0;
        int at = 0;
        var players = m_playerRankDic.GetValueOrDefault(type) ?? [];
        foreach (var place in places)
        {
            if (at == players.Count)
                break;
            if (Spent(players[at]) < place.lowCost)
                continue;
            place.Init(players[at]);
            if (self != null && players[at].BaseData.RoleID == Game.Me?.roleid)
                self.Ranking = (ushort)place.rank;
            at++;
        }
        if (row is { MaxShow: > 0 and var most } && places.Count > most)
            places.RemoveRange(most, places.Count - most);
    }

    public static long Spent(CSPlayerRankData player) => player.SpecParamCnt > 0 ? player.SpecParam[0] : 0;

    /// <summary>The next window asks for all of it anew.</summary>
    public void ClearALLRank()
    {
        m_selfInfoDic.Clear();
        m_selfLeagueInfoDic.Clear();
        m_playerRankDic.Clear();
        m_playerLeagueRankDic.Clear();
        m_world.Places.Clear();
        m_allWorlds.Places.Clear();
        SelfLeagueRank = 0;
    }

    public override void OnRoleLogout() => ClearALLRank();
}
