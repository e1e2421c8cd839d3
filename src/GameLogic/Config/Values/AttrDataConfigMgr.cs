using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>What the attributes of an actor are called and how much they weigh.</summary>
public sealed class AttrDataConfigMgr : Singleton<AttrDataConfigMgr>
{
    readonly ResDictionary<int, AttrDataConfig> m_attrDataConfigDic = new(row => row.AttrID);

    /// <summary>The attributes of an actor in the skill editor.</summary>
    public DefaultAttConfig? DefaultAttrConfig { get; } = ReadOneConfig<DefaultAttConfig>();

    public AttrDataConfigMgr() => DLogger.EditorAssert(DefaultAttrConfig != null, "没有默认属性配置表");

    public AttrDataConfig? GetAttrDataConfigByAttrID(int attrId) => m_attrDataConfigDic[attrId];

    public AttrDataConfig? GetAttrDataConfigByAttrID(ActorAttrDataType attrDataType) => m_attrDataConfigDic[(int)attrDataType];

    /// <summary>What one point of it adds to the fight value.</summary>
    public float GetFightWeight(int attrId) => m_attrDataConfigDic[attrId]?.FightValWeight ?? 1;

    public string GetAttributeNameByAttrId(int attrid) => m_attrDataConfigDic[attrid]?.AttrName ?? "";

    public List<AttrDataConfig> GetShowAttrCfg() => m_attrDataConfigDic.RawList.FindAll(row => row.IsShow == 1);
}
