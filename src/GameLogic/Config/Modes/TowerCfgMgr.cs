namespace GameLogic;

/// <summary>A floor as its game sees it.</summary>
public sealed record TowerLayer(
    uint Layer,
    uint Tower,
    uint MonsterID,
    int MonsterFight,
    int MonsterScale,
    byte IsTop,
    uint BootyEquipID,
    int EquipScale,
    byte BootyFightType,
    int BootyFight
)
{
    const byte Times = 1;

    public bool IsRoof => IsTop != 0;
    public bool HasGift => BootyEquipID != 0;

    /// <summary>The strength of whoever takes what lies here.</summary>
    public int With(int fight) =>
        (int)Math.Min(int.MaxValue, BootyFightType == Times ? (long)fight * BootyFight : (long)fight + BootyFight);

    /// <summary>"X2" or "+5".</summary>
    public string GiftFormat => BootyFightType == Times ? "X{0}" : "+{0}";
}

/// <summary>Two towers, and who waits in them.</summary>
public sealed class TowerCfgMgr : Singleton<TowerCfgMgr>
{
    readonly ResDictionary<uint, TowerLevelConfig> m_dicTowerLevelCfg = new(row => row.LevelID);
    readonly ResDictionaryList<uint, TowerLayerConfig> m_dicTowerLayerCfg = new(row => row.LevelID);

    public TowerLevelConfig? GetTowerLevel(uint level) => m_dicTowerLevelCfg[level];

    /// <summary>Adds the floors of a level to the two lists, as the table has them.</summary>
    public void GetTowerLayers(uint level, uint myTowerID, List<TowerLayer> monsterTowerList, List<TowerLayer> myTowerList)
    {
        foreach (var row in m_dicTowerLayerCfg[level])
            (row.TowerID == myTowerID ? myTowerList : monsterTowerList).Add(
                new(
                    row.layer,
                    row.TowerID,
                    row.MonsterID,
                    row.MonsterFight,
                    row.MonsterScale,
                    row.IsTop,
                    row.BootyEquipID,
                    row.EquipScale,
                    row.BootyFightType,
                    row.BootyFight
                )
            );
    }
}
