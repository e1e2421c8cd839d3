using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Talent positions and the pieces that fill them.</summary>
public sealed class TianFuConfigMgr : Singleton<TianFuConfigMgr>
{
    readonly ResDictionary<uint, TianFuOpenConfig> m_tianFuOpenCfgDic = new(row => row.TianFuPos);
    readonly ResDictionary<ulong, QiYuanCollectConfig> m_qiYuanCollectCfgDic = new(row => Make64Key(row.QiYuanPos, row.CollectType));
    readonly ResDictionary<uint, QiYuanQiHunLvUpConfig> m_qiYuanQiHunLvUpCfgDic = new(row => row.Level);
    readonly ResDictionary<uint, QiYuanConfig> m_qiYuanCfgDic = new(row => row.QiYuanID);
    readonly ResDictionary<uint, QiHunConfig> m_qiHunCfgDic = new(row => row.QiHunID);
    readonly ResDictionary<ulong, QiYuanQiHunAttrConfig> m_qiYuanQiHunAttrCfgDic = new(row => Make64Key(row.Level, row.AttrCfgType));
    readonly ResDictionary<uint, QiYuanTypeConfig> m_qiYuanTypeCfgDic = new(row => row.QiYuanType);

    public TianFuOpenConfig? GetTianFuOpenConfig(uint pos) => m_tianFuOpenCfgDic[pos];

    public QiYuanCollectConfig? GetQiYuanCollectConfig(uint qiYuanPos, QiYuanCollectType collectType) =>
        m_qiYuanCollectCfgDic[Make64Key(qiYuanPos, (uint)collectType)];

    public QiYuanQiHunLvUpConfig? GetQiYuanQiHunLvUpConfig(uint level) => m_qiYuanQiHunLvUpCfgDic[level];

    public QiYuanConfig? GetQiYuanConfig(uint qiyuanId) => m_qiYuanCfgDic[qiyuanId];

    public List<QiYuanConfig> GetAllQiYuanConfig() => m_qiYuanCfgDic.RawList;

    public QiHunConfig? GetQiHunConfig(uint qihunId) => m_qiHunCfgDic[qihunId];

    public QiYuanQiHunAttrConfig? GetQiYuanQiHunAttrConfig(uint level, uint attrCfgType) =>
        m_qiYuanQiHunAttrCfgDic[Make64Key(level, attrCfgType)];

    public List<QiYuanQiHunAttrConfig> GetAllQiYuanQiHunAttrConfigs() => m_qiYuanQiHunAttrCfgDic.RawList;

    public QiYuanTypeConfig? GetQiYuanTypeConfig(uint qiYuanType) => m_qiYuanTypeCfgDic[qiYuanType];
}
