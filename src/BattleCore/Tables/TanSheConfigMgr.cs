/*
 * Serves TanShe rows by map id, and numeric parameters from a second table whose key is the enum
 * value cast to int.
 */
namespace BattleCore;

public sealed class TanSheConfigMgr : FSingleton<TanSheConfigMgr>
{
    private readonly ResDictionary<uint, TanSheConfig> m_tanSheCfgDic = new();
    private readonly ResDictionary<int, TanSheParamConfig> m_dictVal = new();

    public TanSheConfigMgr()
    {
        m_tanSheCfgDic.Init(row => row.mapId);
        m_dictVal.Init(row => row.FuncID);
    }

    public TanSheConfig? GetTanSheCfg(uint mapId) => m_tanSheCfgDic[mapId];

    public List<TanSheConfig> GetAllTanSheCfg() => m_tanSheCfgDic.RawList;

    /// <summary>
    /// A missing parameter reads as zero, so callers can't tell it from one configured as zero.
    /// </summary>
    public FP GetFloatParam(TanSheParamIdDef paramID) => m_dictVal[(int)paramID]?.FuncVal ?? FP.Zero;

    public int GetIntParam(TanSheParamIdDef paramID) => GetFloatParam(paramID).AsInt();
}
