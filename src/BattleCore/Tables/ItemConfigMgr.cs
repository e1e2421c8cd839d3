/*
 * Finds single rows for goods, equipment, weapons and fashion upgrades, each in a table of its
 * own. Weapons are found by their type and not by an item ID, fashion by its ID and star together.
 */
namespace BattleCore;

public sealed class ItemConfigMgr : FSingleton<ItemConfigMgr>
{
    private readonly ResDictionary<int, GoodsConfig> m_dictGoodsConfig = new();
    private readonly ResDictionary<uint, EquipConfig> m_dictEquipCfg = new();
    private readonly ResDictionary<uint, WeaponConfig> m_dictWeaponCfg = new();
    private readonly ResDictionary<ulong, FashionUpQualityConfig> m_dictFashionUpQualityCfg = new();

    public ItemConfigMgr()
    {
        // Cast because callers ask for goods with an int, while equipment keeps the uint.
        m_dictGoodsConfig.Init(row => (int)row.ItemID);
        m_dictEquipCfg.Init(row => row.ItemID);
        m_dictWeaponCfg.Init(row => row.WeaponType);
        m_dictFashionUpQualityCfg.Init(row => ResBinUtil.Make64Key(row.FashionID, row.FashionStar));
    }

    public GoodsConfig? GetGoodsConfig(int itemID) => m_dictGoodsConfig[itemID];

    public EquipConfig? GetEquipCfg(uint equipID) => m_dictEquipCfg[equipID];

    public WeaponConfig? GetWeaponConfig(WeaponType weaponType) => m_dictWeaponCfg[(uint)weaponType];

    /// <summary>
    /// The ID goes into the key before the star, as in the constructor.
    /// </summary>
    public FashionUpQualityConfig? GetFashionUpQualityConfig(uint fashionId, uint fashionStar) =>
        m_dictFashionUpQualityCfg[ResBinUtil.Make64Key(fashionId, fashionStar)];
}
