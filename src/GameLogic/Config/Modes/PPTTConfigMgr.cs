namespace GameLogic;

/// <summary>How the totem game looks in this edition.</summary>
public sealed partial class PPTTConfigMgr : Singleton<PPTTConfigMgr>
{
    readonly ResDictionary<uint, PPTTMapDisplayConfig> m_ppttMapDisplayCfg = new(row => row.ID);
    readonly ResDictionary<uint, PPTTMonsterDisplayConfig> m_ppttMonsterDisplayCfg = new(row => row.ID);
    readonly ResList<PPTTInitAttrValueConfig> m_ppttAttrList = new();

    public List<PPTTInitAttrValueConfig> GetInitAttr() => m_ppttAttrList.Data;
}
