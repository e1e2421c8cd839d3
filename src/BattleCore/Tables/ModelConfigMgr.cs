/*
 * Finds model rows and weapon cloth model rows by ModelID, in two separate tables.
 */
namespace BattleCore;

public sealed class ModelConfigMgr : FSingleton<ModelConfigMgr>
{
    private readonly ResDictionary<uint, ModelConfig> m_dictModelConfig = new();
    private readonly ResDictionary<uint, WeaponClothModelConfig> m_dictWeaponModelConfig = new();

    public ModelConfigMgr()
    {
        m_dictModelConfig.Init(row => row.ModelID);
        m_dictWeaponModelConfig.Init(row => row.ModelID);
    }

    /// <summary>
    /// Model 0 counts as no model and gives null without asking the table; the weapon lookup has no
    /// such shortcut.
    /// </summary>
    public ModelConfig? GetModelConfig(uint modelID) => modelID == 0 ? null : m_dictModelConfig[modelID];

    public WeaponClothModelConfig? GetWeaponModelConfig(uint modelID) => m_dictWeaponModelConfig[modelID];

    public void Clear()
    {
        m_dictModelConfig.Clear();
        m_dictWeaponModelConfig.Clear();
    }
}
