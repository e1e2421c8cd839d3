namespace BattleCore;

/// <summary>The kinds of entities; each chooses the host's factory for its visual.</summary>
public enum EntityTypeDefine
{
    EntityHero = 1,
    EntityMonster = 2,
    EntityPet = 3,
    EntityFlyBullet = 4,
    EntityLightChainBullet = 5,
    EntityRayBullet = 6,
    EntityShootPointBullet = 7,
    EntityMapItem = 8,
    EntityTrap = 9,
    BattleLevelLogic = 10,
    EntityMapCollectItem = 11,
    EntityShadowPlayer = 12,
    EntitySummonPet = 13,
    EntityPuppetPlayer = 14,
    EntityBeastTideCollectItem = 15,
}
