/*
 * Looks up wing rows by level, stage, fashion and awakening level. The ladder is built once, from
 * the rows of the level, stage and awakening tables; field initializers run before the constructor
 * body, so those tables already exist when it needs them.
 */
namespace GameLogic;

public sealed class WingCfgMgr : Singleton<WingCfgMgr>
{
    readonly ResDictionary<uint, WingLevelConfig> m_wingLevelcfgDic = new(row => row.Level);
    readonly ResDictionary<uint, WingStageConfig> m_wingStagecfgDic = new(row => row.Stage);
    readonly ResDictionary<uint, WingFashionExConfig> m_wingFashionExcfgDic = new(row => row.FashionID);
    readonly ResDictionary<uint, WingAwakeConfig> m_wingWakeUpCfgDic = new(row => row.AwakeLevel);

    public Ladder Ladder { get; }

    public WingCfgMgr() => Ladder = Ladder.Of(m_wingLevelcfgDic.RawList, m_wingStagecfgDic.RawList, m_wingWakeUpCfgDic.RawList);

    public WingLevelConfig? GetWingLevelCfgByLv(uint lv) => m_wingLevelcfgDic[lv];

    public WingStageConfig? GetWingStageCfgByStage(uint stage) => m_wingStagecfgDic[stage];

    /// <summary>
    /// A fashion without a row gives 0, so the caller has no null to handle.
    /// </summary>
    public uint GetWingModelCfgByFashionID(uint id) => m_wingFashionExcfgDic[id]?.ModelID ?? 0;

    public WingAwakeConfig? GetWingWakeUpCfg(uint wakeUpLv) => m_wingWakeUpCfgDic[wakeUpLv];
}
