/*
 * Gives out duel parameters, spawn positions, level-ups and death buffs, along with the
 * collectable items and their waves. The parameters are copied into a dictionary in the
 * constructor; the other tables are asked by key.
 */
namespace BattleCore;

/// <summary>Tables of the duels, and of what lies about to be collected in all modes.</summary>
public sealed class PvpConfigMgr : FSingleton<PvpConfigMgr>
{
    private readonly Dictionary<int, FP> m_dictVal = [];
    private readonly ResDictionary<uint, PvpBornPosConfig> m_dictPvpBornPos = new();
    private readonly ResDictionary<uint, CollectItemConfig> m_dictcollectitemCfgs = new();
    private readonly ResDictionaryList<byte, CollectItemWaveConfig> m_dictCollectItemWaveCfgs = new();
    private readonly ResDictionary<int, PvpLevelUpConfig> m_dictPvpLevelUpCfgs = new();
    private readonly ResDictionary<int, PvpDieBuffConfig> m_dictPvpDieBuffCfgs = new();

    public PvpConfigMgr()
    {
        foreach (PvpParamConfig row in ResBinUtil.ReadResBin<PvpParamConfig>() ?? [])
            m_dictVal[row.PvpFuncID] = row.FuncVal;
        m_dictPvpBornPos.Init(row => row.PosId);
        m_dictcollectitemCfgs.Init(row => row.ItemID);
        m_dictCollectItemWaveCfgs.Init(row => row.WaveType);
        m_dictPvpLevelUpCfgs.Init(row => row.Lv);
        m_dictPvpDieBuffCfgs.Init(row => row.dieCnt);
    }

    /// <summary>
    /// A parameter without a row gives the default FP, with no warning.
    /// </summary>
    public FP GetFloatParam(PvpFuncID paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    public int GetIntParam(PvpFuncID paramID) => GetFloatParam(paramID).AsInt();

    public PvpBornPosConfig? GetPvpBornPosCfg(uint idx) => m_dictPvpBornPos[idx];

    /// <summary>
    /// Counts the rows of the table, which need not be the highest position ID.
    /// </summary>
    public int GetPvpBornPosCfgCnt() => m_dictPvpBornPos.RawList.Count;

    public CollectItemConfig? GetCollectItemCfg(uint itemID) => m_dictcollectitemCfgs[itemID];

    /// <summary>
    /// The enum is narrowed to a byte because that is the type of the key, WaveType.
    /// </summary>
    public List<CollectItemWaveConfig> GetAllCollectItemWaveCfgs(CollectItemWaveType waveType) => m_dictCollectItemWaveCfgs[(byte)waveType];

    /// <summary>
    /// Counts wave types and not rows, since Data holds one list for each type: 12 rows of 3 types
    /// give 3.
    /// </summary>
    public int PreloadCfgs() => m_dictCollectItemWaveCfgs.Data.Count;

    public PvpLevelUpConfig? GetPvpLevelUpCfg(int level) => m_dictPvpLevelUpCfgs[level];

    public PvpDieBuffConfig? GetPvpDieBuffCfg(int dieCnt) => m_dictPvpDieBuffCfgs[dieCnt];
}
