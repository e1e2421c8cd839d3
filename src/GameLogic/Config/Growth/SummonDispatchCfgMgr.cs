namespace GameLogic;

/// <summary>The places where summons can be sent, and what holds for all of them.</summary>
public sealed class SummonDispatchCfgMgr : Singleton<SummonDispatchCfgMgr>
{
    readonly ResDictionary<uint, SummonDisPointPosConfig> m_sumDisPointPosCfgDict = new(row => row.DisPointId);
    readonly ResDictionary<uint, SummonDisPointConfig> m_sumDisPointCfgDict = new(row => row.PointLv);
    readonly ResDictionary<uint, SummonDispatchConfig> m_sumDisCfgDict = new(row => row.SummonQuality);
    readonly ResDictionary<int, SummonDispatchParamConfig> m_sumDisParamCfgDict = new(row => row.FuncID);

    public SummonDisPointPosConfig? GetDisPointPosConfig(uint pointId) => m_sumDisPointPosCfgDict[pointId];

    public SummonDisPointConfig? GetDisPointConfig(uint pointLv) => m_sumDisPointCfgDict[pointLv];

    public SummonDispatchConfig? GetDispatchConfig(uint quality) => m_sumDisCfgDict[quality];

    public List<SummonDisPointPosConfig> GetDisPointPosConfigList() => m_sumDisPointPosCfgDict.RawList;

    public float GetParamValue(ErrandParam param) => m_sumDisParamCfgDict[(int)param]?.FuncVal ?? 0;
}
