/*
 * Indexes the four transformation tables on construction and serves rows by key. Row getters
 * return null for an unknown key, while GetFloatParam falls back to zero.
 */
namespace BattleCore;

/// <summary>Transformations.</summary>
public sealed class BianShenCfgMgr : FSingleton<BianShenCfgMgr>
{
    private readonly ResDictionary<int, BianShenParamConfig> m_dictParam = new();
    private readonly ResDictionary<uint, BianShenBaseConfig> m_dictBaseCfg = new();
    private readonly ResDictionary<ulong, BianShenUpStarLvConfig> m_dictUpStarCfg = new();
    private readonly ResDictionary<uint, BianShenSkillIDConfig> m_dictSkillCfg = new();

    public BianShenCfgMgr()
    {
        m_dictParam.Init(row => row.BianShenFuncID);
        m_dictBaseCfg.Init(row => row.BianShenType);
        // Type and star level together form the key. GetBianShenUpStarLvConfig has to build it
        // with the same function and argument order, or its lookups miss.
        m_dictUpStarCfg.Init(row => ResBinUtil.Make64Key(row.BianShenType, row.StarLv));
        m_dictSkillCfg.Init(row => row.BianShenSkillID);
    }

    /// <summary>
    /// A missing parameter therefore looks the same as one configured as zero.
    /// </summary>
    public FP GetFloatParam(BianShenFuncID paramID) => m_dictParam[(int)paramID]?.FuncVal ?? FP.Zero;

    public BianShenBaseConfig? GetBianShenBaseConfig(uint bianShenType) => m_dictBaseCfg[bianShenType];

    public BianShenUpStarLvConfig? GetBianShenUpStarLvConfig(uint bianShenType, uint starLv) =>
        m_dictUpStarCfg[ResBinUtil.Make64Key(bianShenType, starLv)];

    public BianShenSkillIDConfig? GetBianShenSkillIDConfig(uint bianShenSkillId) => m_dictSkillCfg[bianShenSkillId];
}
