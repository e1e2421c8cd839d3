using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The sacred beasts and their realms.</summary>
public sealed class SacredBeastCfgMgr : Singleton<SacredBeastCfgMgr>
{
    readonly ResDictionary<int, SacredBeastBaseConfig> m_sacredBeastBaseDic = new(row => row.ID);
    readonly ResDictionary<ulong, SacredBeastLevelConfig> m_sacredBeastLevelDic = new(row => Make64Key(row.ID, row.Level));
    readonly ResDictionary<ulong, SacredBeastFieldConfig> m_sacredBeastFieldDic = new(row => Make64Key(row.ID, row.Level));

    public SacredBeastBaseConfig? GetSacredBaseCfgById(int id) => m_sacredBeastBaseDic[id];

    public SacredBeastLevelConfig? GetSacredLvUpCfgByLevel(int id, int level) => m_sacredBeastLevelDic[Make64Key(id, level)];

    public bool IsSacredBeastLvMax(int id, int level) => GetSacredLvUpCfgByLevel(id, level + 1) == null;

    public SacredBeastFieldConfig? GetSacredBeastRealmCfg(uint id, uint level) => m_sacredBeastFieldDic[Make64Key(id, level)];

    public bool IsMaxRealmLv(uint id, uint level) => GetSacredBeastRealmCfg(id, level + 1) == null;
}
