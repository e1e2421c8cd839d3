/*
 * Finds a pet's base row by its PetID in the one table here.
 */
namespace BattleCore;

public sealed class PetCfgMgr : FSingleton<PetCfgMgr>
{
    private readonly ResDictionary<uint, PetBaseConfig> m_dictPetCfg = new();

    public PetCfgMgr() => m_dictPetCfg.Init(row => row.PetID);

    public PetBaseConfig? GetPetCfg(uint petId) => m_dictPetCfg[petId];
}
