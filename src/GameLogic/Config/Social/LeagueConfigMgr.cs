/*
 * Serves the league's levels, welfare, bosses, parameters and names of ranks, and builds a flat
 * list of emblems from the level table. The field initializers read the tables first; the
 * constructor then fills the maze parameters and the emblem list, which depend on them. An
 * emblem's position in that list is its index for the icon methods. Text is shared with the maze
 * part of the class.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Leagues: levels, emblems, welfare, bosses.</summary>
public sealed partial class LeagueConfigMgr : Singleton<LeagueConfigMgr>
{
    readonly ResDictionary<uint, LeagueLevelConfig> m_dictLeagueLevelCfgs = new(row => row.Level);
    readonly ResList<LeagueWealConfig> m_lstLeagueWealCfgs = new();
    readonly ResList<LeagueWeakChestConfig> m_lstLeagueWeakChestCfgs = new();
    readonly ResDictionary<uint, LeagueBossConfig> m_dictLeagueChallengeCfgs = new(row => row.BossID);
    readonly ResDictionary<uint, LeagueBossRankAwardConfig> m_dictLeagueAwardCfgs = new(row => row.MinRank);
    readonly Dictionary<int, float> m_dictParamCfgs = ReadParams<LeagueParamConfig>(row => ((int)row.FuncID, row.FuncParam));
    /// <summary>
    /// Positions in this list serve as emblem indexes. GetLeagueIconList hands out this very list,
    /// so a caller that adds, removes or sorts entries would change what the indexes mean.
    /// </summary>
    readonly List<LeagueIconInfo> m_leagueIcons;

    public LeagueConfigMgr()
    {
        // A missing table counts as empty. Should an id occur twice, the later row wins.
        foreach (var row in ReadResBin<LeagueMazeParamConfig>() ?? [])
            m_dictMazeParamCfgs[row.FuncID] = row.FuncParam;
        // The level comes from the row's position, not its Level field, so the table must list
        // levels in order from 1. Empty names are skipped and take no index: a first row with a,
        // an empty name and b, then a second with c, gives a and b for level 1 and c for level 2,
        // at indexes 0, 1 and 2.
        m_leagueIcons =
        [
            .. m_dictLeagueLevelCfgs.RawList.SelectMany(
                (row, at) => row.Icon.Where(icon => icon != "").Select(icon => new LeagueIconInfo { iconName = icon, leagueLevel = at + 1 })
            ),
        ];
    }

    public float GetFloatParam(LeagueFuncID paramID) => m_dictParamCfgs.GetValueOrDefault((int)paramID);

    public int GetIntParam(LeagueFuncID paramID) => (int)GetFloatParam(paramID);

    public LeagueLevelConfig? GetLeagueBaseLevelCfg(uint level) => m_dictLeagueLevelCfgs[level];

    /// <summary>
    /// An unknown level gives 0 members, not an error.
    /// </summary>
    public int GetMaxMemberNum(int level) => (int)(GetLeagueBaseLevelCfg((uint)level)?.MemberCnt ?? 0);

    public int GetViceLeaderMaxNum(int level) => (int)(GetLeagueBaseLevelCfg((uint)level)?.ViceLeaderCnt ?? 0);

    public List<LeagueWealConfig> GetLeagueWealCfg(uint leagueLv) => m_lstLeagueWealCfgs.Data.FindAll(row => row.LeagueLevel == leagueLv);

    public List<LeagueWeakChestConfig> GetLeagueWeakChestCfg(uint leagueLv) =>
        m_lstLeagueWeakChestCfgs.Data.FindAll(row => row.LeagueLevel == leagueLv);

    public LeagueBossConfig? GetBossConfig(uint bossId) => m_dictLeagueChallengeCfgs[bossId];

    public List<LeagueBossRankAwardConfig> LeagueRankList => m_dictLeagueAwardCfgs.RawList;

    /// <summary>Null without any emblem.</summary>
    public List<LeagueIconInfo>? GetLeagueIconList() => m_leagueIcons.Count > 0 ? m_leagueIcons : null;

    /// <summary>
    /// Null for an index outside the list, negative ones included.
    /// </summary>
    public LeagueIconInfo? GetLeagueIconInfo(int index) => m_leagueIcons.ElementAtOrDefault(index);

    /// <summary>
    /// FindIndex gives -1 for an unknown name, which is raised to 0. The result is thus usable as
    /// an index if there are emblems, but 0 does not prove that the name was found.
    /// </summary>
    public int GetLeagueIconIndex(string iconName) => Math.Max(0, m_leagueIcons.FindIndex(icon => icon.iconName == iconName));

    public string GetDeafultIconName() => m_leagueIcons.FirstOrDefault()?.iconName ?? "";

    public string GetPosName(LEAGUE_POS pos) =>
        pos switch
        {
            LEAGUE_POS.LEAGUE_POS_NORMAL => Text(ID_LABEL_LEAGUE_POS_NORMAL),
            LEAGUE_POS.LEAGUE_POS_VICE_LEADER => Text(ID_LABEL_LEAGUE_POS_VICE_LEADER),
            LEAGUE_POS.LEAGUE_POS_LEADER => Text(ID_LABEL_LEAGUE_POS_LEADER),
            _ => "",
        };

    /// <summary>
    /// Members without an office, and unknown positions too, get the last icon, whereas GetPosName
    /// gives unknown positions an empty text.
    /// </summary>
    public string GetPosIcon(LEAGUE_POS pos) =>
        pos switch
        {
            LEAGUE_POS.LEAGUE_POS_LEADER => "buluolianmeng_zw02",
            LEAGUE_POS.LEAGUE_POS_VICE_LEADER => "buluolianmeng_zw03",
            _ => "buluolianmeng_zw04",
        };

    static string Text(TextDefine id, params object[] args) => TextConfigMgr.Instance.GetText(id, args);
}
