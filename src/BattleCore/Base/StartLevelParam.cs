/*
 * Gathers the level, the players and the mode settings for one battle. The parameter object of a
 * mode stays null unless the host sets it, so readers must check for null.
 */
namespace BattleCore;

/// <summary>All that the host decides about a battle before it starts.</summary>
public sealed class StartLevelParam
{
    public LevelLogicType LevelType;
    public uint m_levelID;
    public uint m_mapID;
    public bool m_needRecordInputSet;
    public int m_progress;
    public bool m_isAutoFinish;
    /// <summary>
    /// The order of adding is the index that GetPlayerParam takes.
    /// </summary>
    public readonly List<PlayerCreateParam> m_playerCreateParam = [];
    public WorldBossParam? m_worldBossParam;
    public CustomBossParam? m_customBossParam;
    public HellMonsterExtAddParam? m_hellMonsterExtAddParam;
    public WuXingBossParam? m_wuxingBossParam;
    public GuardBlitzStartParam? m_guardBlitzParam;
    public XianYuanStartParam? m_xianYuanStartParam;
    public MHZBStartParam? m_mhzbStartParam;
    public LeagueBossStartParam? m_leagueBossStartParam;
    public SkillEditorRunParam? SkillEditorParam;

    /// <summary>Rules of the caller's own, for tests and measurements.</summary>
    internal Func<BattleContext, BattleLevelLogic?>? CreateLogic;

    public void AddPlayerCreateParam(PlayerCreateParam param) => m_playerCreateParam.Add(param);

    public int GetPlayerCnt() => m_playerCreateParam.Count;

    /// <summary>
    /// Valid from 0 to GetPlayerCnt() - 1; another index throws.
    /// </summary>
    public PlayerCreateParam GetPlayerParam(int idx) => m_playerCreateParam[idx];
}
