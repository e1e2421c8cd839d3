namespace GameLogic;

/// <summary>Souls: items that raise a mount, a wing, a spirit root or a sacred beast.</summary>
public sealed class SoulCfgMgr : Singleton<SoulCfgMgr>
{
    readonly ResDictionaryList<int, SoulBaseConfig> m_soulBaseCfgDicList = new(row => row.SoulType);
    readonly ResDictionaryList<int, SoulItemCntConfig> m_soulItemCntCfgDicList = new(row => row.SoulID);

    public List<SoulBaseConfig> GetSoulBaseCfgs(ResSoulType soulType) => [.. m_soulBaseCfgDicList[(int)soulType]];

    public SoulBaseConfig? GetSoulBaseCfg(int soulID) => m_soulBaseCfgDicList.RawList.Find(row => row.SoulID == soulID);

    public List<SoulItemCntConfig>? GetSoulItemCntCfgs(int soulId) =>
        m_soulItemCntCfgDicList[soulId] is { Count: > 0 } rows ? [.. rows] : null;

    public int GetSoulItemLimitCnt(int soulId, int Level) =>
        (int)(m_soulItemCntCfgDicList[soulId].Find(row => row.LevelMin <= Level && Level <= row.LevelMax)?.ItemLimitCnt ?? 0);
}
