/*
 * Looks up parameter rows by enum id and reads their value, with 0 for an id without a row.
 */
namespace GameLogic;

public sealed class MiJingConfigMgr : Singleton<MiJingConfigMgr>
{
    readonly ResDictionary<int, MiJingParamConfig> m_dictParam = new(row => row.MiJingFuncID);

    public MiJingParamConfig? GetParamConfig(MiJingFuncID funcId) => m_dictParam[(int)funcId];

    public float GetMiJingParam(MiJingFuncID funcId) => GetParamConfig(funcId)?.FuncVal ?? 0;
}
