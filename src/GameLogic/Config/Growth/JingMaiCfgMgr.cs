using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Meridians and the titles that their score earns.</summary>
public sealed class JingMaiCfgMgr : Singleton<JingMaiCfgMgr>
{
    readonly ResDictionary<uint, JingMaiBaseConfig> m_jingMaiBaseCfgDic = new(row => row.ID);
    readonly ResDictionaryList<uint, JingMaiLevelConfig> m_jingMaiLevelCfgDicList = new(row => row.JingMaiID);
    readonly ResDictionary<ulong, JingMaiLevelConfig> m_jingMaiLevelCfgDic = new(row => Make64Key(row.JingMaiID, row.JingMaiLv));
    readonly ResDictionaryList<uint, JingMaiExtraLevelConfig> m_jingMaiExtraCfgDicList = new(row => row.JingMaiID);
    readonly ResDictionary<ulong, JingMaiExtraLevelConfig> m_jingMaiExtraLevelCfgDic = new(row =>
        Make64Key(row.JingMaiID, row.JingMaiExtraLv)
    );
    readonly ResList<JingMaiChengHaoConfig> m_jingMaiChengHaoCfgList = new();
    readonly Dictionary<uint, uint> m_dicExtraMaxLevel = [];

    public JingMaiCfgMgr()
    {
        foreach (var row in m_jingMaiExtraCfgDicList.RawList)
            if (row.ExtraLvFull == 1)
                m_dicExtraMaxLevel[row.JingMaiID] = row.JingMaiExtraLv;
    }

    public JingMaiBaseConfig? GetJingMaiBaseById(uint id) => m_jingMaiBaseCfgDic[id];

    public List<JingMaiBaseConfig> GetJingMaiBaseCfg() => m_jingMaiBaseCfgDic.RawList;

    public JingMaiLevelConfig? GetJingMaiLevelCfgById(uint JingMaiID, uint JingMaiLv) =>
        m_jingMaiLevelCfgDic[Make64Key(JingMaiID, JingMaiLv)];

    public JingMaiLevelConfig? GetJingMaiMaxLevelCfg(uint JingMaiID) => m_jingMaiLevelCfgDicList[JingMaiID].Find(row => row.LvFull == 1);

    public JingMaiExtraLevelConfig? GetJingMaiExtraLevelCfgById(uint JingMaiID, uint JingMaiExtraLv) =>
        m_jingMaiExtraLevelCfgDic[Make64Key(JingMaiID, JingMaiExtraLv)];

    public List<JingMaiExtraLevelConfig>? GetJingMaiExtraLevelCfgList(uint JingMaiID) =>
        m_jingMaiExtraCfgDicList.Data.GetValueOrDefault(JingMaiID);

    public uint GetExtraMaxLevel(uint jingmaiID) => m_dicExtraMaxLevel.GetValueOrDefault(jingmaiID);

    public List<JingMaiChengHaoConfig> GetCurChengHaoList() => m_jingMaiChengHaoCfgList.Data;

    /// <summary>Scores beyond all titles earn the last one.</summary>
    public JingMaiChengHaoConfig? GetCurChengHao(uint Score) =>
        m_jingMaiChengHaoCfgList.Data.Find(row => row.MinScore <= Score && Score <= row.MaxScore)
        ?? m_jingMaiChengHaoCfgList.Data.LastOrDefault();
}
