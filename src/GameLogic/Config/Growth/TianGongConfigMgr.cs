using static GameLogic.ResBinUtil;

namespace GameLogic;

public sealed class TianGongConfigMgr : Singleton<TianGongConfigMgr>
{
    readonly ResDictionary<uint, TianGongTypeConfig> m_tianGongTypeCfgDic = new(row => row.TianGongID);
    readonly ResDictionary<ulong, TianGongBaseLevelConfig> m_tianGongBaseLvCfgDic = new(row =>
        Make64Key(row.TianGongType, row.TianGongLevel)
    );
    readonly ResDictionary<ulong, TianGongJinJieConfig> m_tianGongJingJieCfgDic = new(row => Make64Key(row.TianGongID, row.StarLv));
    readonly ResDictionary<uint, TianGongLianXieConfig> m_tianGongLianXieCfgDic = new(row => row.LianXieID);
    readonly ResDictionary<ulong, TianGongTemperConfig> m_tianGongSublimationCfgDic = new(row => Make64Key(row.Type, row.TianGongStage));

    public TianGongTypeConfig? GetTianGongTypeConfig(uint tianGongID) => m_tianGongTypeCfgDic[tianGongID];

    public List<TianGongTypeConfig> GetTianGongTypeAllConfig() => m_tianGongTypeCfgDic.RawList;

    public TianGongBaseLevelConfig? GetTianGongBaseLvConfig(uint tianGongID, uint tianGongLv) =>
        m_tianGongBaseLvCfgDic[Make64Key(tianGongID, tianGongLv)];

    public TianGongJinJieConfig? GetTianGongJinJieConfig(uint tianGongID, uint tianGongJieJi) =>
        m_tianGongJingJieCfgDic[Make64Key(tianGongID, tianGongJieJi)];

    /// <summary>The steps that bring an effect worth showing.</summary>
    public List<TianGongJinJieConfig> GetTianGongJinJieConfigByTianGongID(uint tianGongID) =>
        m_tianGongJingJieCfgDic.RawList.FindAll(row => row.TianGongID == tianGongID && row.IsShowEffect == 1);

    public List<TianGongLianXieConfig> GetTianGongLianXieAllConfig() => m_tianGongLianXieCfgDic.RawList;

    public TianGongTemperConfig? GetTianGongSublimationConfig(uint Type, uint Stage) => m_tianGongSublimationCfgDic[Make64Key(Type, Stage)];

    /// <summary>The least and the most that tempering can give the role's art now; null without one.</summary>
    public void GetTemperCfgValue(uint tiangongType, ref ActorAttrImpactMgr? lowerCfg, ref ActorAttrImpactMgr? maxCfg)
    {
        if (
            Game.Me?.TianGongData.GetTianGongInfo(tiangongType) is not { } art
            || GetTianGongSublimationConfig(art.m_tianGongID, art.m_sublimationStage) is not { } row
        )
        {
            lowerCfg = maxCfg = null;
            return;
        }
        foreach (var band in row.TemperAttrList)
        {
            lowerCfg?.AddAttrImpact(band.DataType, band.AddType, band.Value);
            maxCfg?.AddAttrImpact(band.DataType, band.AddType, band.Value + band.MaxValue);
        }
    }
}
