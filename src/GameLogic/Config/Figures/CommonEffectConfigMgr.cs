namespace GameLogic;

/// <summary>Effects of windows, level events and actors.</summary>
public sealed class CommonEffectConfigMgr : Singleton<CommonEffectConfigMgr>
{
    readonly ResDictionary<uint, ModelSceneEffectConfig> m_modelSceneEffectDic = new(row => row.ID);

    public ResDictionary<uint, CommonEffectConfig> dictCommonEffectConfig { get; } = new(row => row.ID);

    public CommonEffectConfig? GetCommonEffectConfig(uint effectID) => dictCommonEffectConfig[effectID];

    public ModelSceneEffectConfig? GetModelSceneEffectConfig(uint effectID) => m_modelSceneEffectDic[effectID];
}
