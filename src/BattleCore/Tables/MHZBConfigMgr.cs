/*
 * Looks up genie rows by UnitID, the key the constructor gives the table.
 */
namespace BattleCore;

public sealed class MHZBConfigMgr : FSingleton<MHZBConfigMgr>
{
    private readonly ResDictionary<uint, MHZBGenieConfig> m_dictGenieCfg = new();

    public MHZBConfigMgr() => m_dictGenieCfg.Init(row => row.UnitID);

    public MHZBGenieConfig? GetMHZBGenieConfig(uint unitId) => m_dictGenieCfg[unitId];
}
