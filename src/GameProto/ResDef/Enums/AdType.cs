namespace ResDef;

/// <summary>Places where an advert can be watched.</summary>
public enum AdType
{
    AD_TYPE_DEATH = 1,
    AD_TYPE_STMA = 2,
    AD_TYPE_GOLD = 3,
    AD_TYPE_SAODANG = 4,
    AD_TYPE_BOSS = 5,
    AD_TYPE_HUNT = 6,
    AD_TYPE_ACTIVITY = 7,
    AD_TYPE_BOX = 8,
    AD_TYPE_SIGN = 9,
    AD_TYPE_NORMAL_BATTLE_SETTLEMENT = 10,
    AD_TYPE_ELITE_BATTLE_SETTLEMENT = 11,
    AD_TYPE_VIDEO = 12,
    AD_TYPE_H5 = 13,
}
