using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Spirit roots and the pool that feeds them.</summary>
public sealed class LingGenCfgMgr : Singleton<LingGenCfgMgr>
{
    readonly ResDictionary<int, LingChiLevelConfig> m_lingChiDictionary = new(row => row.Level);
    readonly ResDictionary<ulong, FiveElemLevelConfig> m_fiveElemDictionaryList = new(row => Make64Key(row.Type, row.Level));
    readonly ResList<LingGenParamConfig> m_lingqiParam = new();

    public LingChiLevelConfig? GetLingChiLevelConfig(int level) => m_lingChiDictionary[level];

    public List<LingChiLevelUpItemInfo> GetLingChiUpCailiaos(int level) =>
        [.. m_lingChiDictionary[level]?.ConsumeItemList.Where(item => item.ID != 0) ?? []];

    public int GetLingChiGenTimeIntervel() => (int)(m_lingqiParam.Data.FirstOrDefault()?.GenLingQiTime ?? 0);

    public FiveElemLevelConfig? GetFiveElemLevelConfig(uint type, uint level) => m_fiveElemDictionaryList[Make64Key(type, level)];

    public List<ResAttrImpactData> GetLingsAttrImpacts(FiveElemLevelConfig? cfg) =>
        [.. cfg?.Attr.Where(impact => impact.AddType != 0) ?? []];
}
