/*
 * Covers the league's maze: events, monster rewards, difficulties and the short texts shown for
 * them. Floors are keyed by difficulty and floor together. The maze parameters are filled in by
 * the constructor in the other part of the class, which also holds the Text helper used here.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

public sealed partial class LeagueConfigMgr
{
    /// <summary>
    /// GetDefaultMazeEvent scans in table order, so the first row of a type is its default and the
    /// last row of the table serves unknown types.
    /// </summary>
    readonly ResDictionary<int, LeagueMazeEventConfig> m_dictLeagueMazeEventCfgs = new(row => row.EventID);
    readonly ResDictionary<ulong, LeagueMazeMonsterRewardConfig> m_dictLeagueMazeMonsterConfig = new(row =>
        Make64Key(row.Diffculty, row.Floor)
    );
    readonly ResDictionary<ulong, LeagueMazeDiffcultyConfig> m_dictLeagueMazeDiffcultyConfig = new(row =>
        Make64Key(row.Diffculty, row.Floor)
    );
    /// <summary>
    /// Starts empty and is filled in the constructor's body, which runs after the field
    /// initializers; a parameter that is absent reads as 0.
    /// </summary>
    readonly Dictionary<uint, uint> m_dictMazeParamCfgs = [];

    public uint GetMazeParam(LeagueMazeFuncID leagueMazeFuncID) => m_dictMazeParamCfgs.GetValueOrDefault((uint)leagueMazeFuncID);

    public LeagueMazeEventConfig? GetLeagueMazeEventConfig(int eventID) => m_dictLeagueMazeEventCfgs[eventID];

    public LeagueMazeDiffcultyConfig? GetMazeDifficultyCfg(uint diff, uint level) =>
        m_dictLeagueMazeDiffcultyConfig[Make64Key(diff, level)];

    public List<LeagueMazeMonsterRewardConfig> GetLeagueMazeMonsterConfigList() => m_dictLeagueMazeMonsterConfig.RawList;

    public List<LeagueMazeDiffcultyConfig> GetLeagueMazeDiffcultyConfigList() => m_dictLeagueMazeDiffcultyConfig.RawList;

    /// <summary>The first event of a type; the last of all when there is none.</summary>
    public LeagueMazeEventConfig? GetDefaultMazeEvent(int eventType) =>
        m_dictLeagueMazeEventCfgs.RawList.Find(row => row.EventType == eventType) ?? m_dictLeagueMazeEventCfgs.RawList.LastOrDefault();

    public string GetMazeEventDesc(int eventID) => GetLeagueMazeEventConfig(eventID)?.Desc ?? "";

    public string GetMazeEventDescForShort(int eventID)
    {
        if (GetLeagueMazeEventConfig(eventID) is not { } row)
            return "";
        // Read before the event type is known, so each event row needs at least one parameter,
        // even where the type makes no use of it. Exactly 1 means a gain; other values mean a
        // loss.
        bool more = row.Param[0] == 1;
        // Fight and step events join two texts, the subject and its direction: a step event with 1
        // as its first parameter gives the step text followed by the add text. A box needs one
        // text, and other types give an empty string.
        return (LeagueMazeEventType)row.EventType switch
        {
            LeagueMazeEventType.LEAGUE_MAZE_EVENT_FIGHT_RATE or LeagueMazeEventType.LEAGUE_MAZE_EVENT_FIGHT_FIX => Text(
                ID_LABEL_LEAGUE_MAZE_HURT
            ) + Text(more ? ID_LABEL_LEAGUE_MAZE_PROMOTE : ID_LABEL_LEAGUE_MAZE_DECLINE),
            LeagueMazeEventType.LEAGUE_MAZE_EVENT_GET => Text(ID_LABEL_LEAGUE_MAZE_BOX),
            LeagueMazeEventType.LEAGUE_MAZE_STEP => Text(ID_LABEL_LEAGUE_MAZE_STEP)
                + Text(more ? ID_LABEL_LEAGUE_MAZE_ADD : ID_LABEL_LEAGUE_MAZE_DEDUCT),
            _ => "",
        };
    }

    public string GetMazeLevelDiffName(int diff) => Text(ID_LABEL_LEAGUE_MAZE_DIFFICULT, TextConfigMgr.Instance.NumberToChinese(diff));

    /// <summary>
    /// The suggested range comes from the row of floor 1 and stands for the whole difficulty;
    /// without that row there is no tip.
    /// </summary>
    public string GetMazeFightTipByDiff(int difficult) =>
        GetMazeDifficultyCfg((uint)difficult, 1) is { } floor
            ? Text(ID_LABEL_LEAGUE_MAZE_SUGGEST_FIGHT, floor.SuggestMinFight, floor.SuggestMaxFight)
            : "";
}
