/*
 * Finds the parameters of the challenge by function and its attribute entries by level.
 */
namespace GameLogic;

/// <summary>The challenge that lasts until one falls.</summary>
public sealed class ForeverConfigMgr : Singleton<ForeverConfigMgr>
{
    readonly ResDictionary<int, ForeverParamConfig> m_dictParam = new(row => row.ForeverFuncID);
    readonly ResDictionary<uint, ForeverAtrEntryConfig> m_atrsDictionary = new(row => row.LevelID);

    public ForeverParamConfig? GetParamConfig(ForeverFuncID funcId) => m_dictParam[(int)funcId];

    /// <summary>
    /// A missing parameter reads as 0; use GetParamConfig where a missing row must be told from a
    /// zero.
    /// </summary>
    public float GetParam(ForeverFuncID funcId) => GetParamConfig(funcId)?.FuncVal ?? 0;

    public ForeverAtrEntryConfig? GetAtrEntryConfig(uint level) => m_atrsDictionary[level];
}
