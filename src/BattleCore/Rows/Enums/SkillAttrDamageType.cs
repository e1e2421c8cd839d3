namespace BattleCore;

/// <summary>Effects of a damage row; P1 to P3 its parameters.</summary>
public enum SkillAttrDamageType
{
    ATTR_TYPE_NONE = 0,
    ATTR_TYPE_DMG_WEAPON = 1, // hit: target's Damage*P1 + P2
    ATTR_TYPE_DMG_NO_DEFEND = 2, // as 1 without defence
    ATTR_TYPE_DMG_RATIO = 3, // hit: target's MaxHP*P1 + P2
    ATTR_TYPE_HP_AS_ATK = 4, // heal: caster's Damage*P1 + P2
    ATTR_TYPE_HP_RATIO = 5, // heal: target's MaxHP*P1 + P2
    ATTR_RELIVE_CNT = 6, // P1 = revives, P2 = share of HP after one
    ATTR_TYPE_HP_RATIO_NO_ATTR_IMPACT = 7, // heal: as 5, without recovery rules
    ATTR_TYPE_MP_RATIO = 8, // MaxMP*P1 + P2 of mana
    ATTR_NODEATH_COUNT = 9,
    ATTR_SHIELD = 10, // shield of MaxHP*P1
    ATTR_TYPE_FIVE_DMG_DEFEND = 11, // element damage, with defence
    ATTR_TYPE_FIVE_DMG_ATK = 12,
    ATTR_TYPE_DMG_CONVERT_TO_FIVE_DMG = 13, // damage turned into element damage
    ATTR_TYPE_DMG_NO_DEFEND_BY_CASTER = 14, // hit: caster's Damage*P1 + P2
    ATTR_TYPE_MAX_HP_NO_DEFEND = 15,
    ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD = 16, // as 1 without defence
    ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD_AND_DEFEND = 17, // as 1 without defence
    ATTR_SHIELD_NEW = 18, // new shield: attribute P1 times P2, plus P3
    ATTR_NODEATH_COUNT_NEW = 19, // P1 = new no-death count, P2 = buff to learn
    ATTR_LEARN_BUFF = 20, // P1 to P3 = buffs to add
    ATTR_TYPE_SHIELD_NEW_RECOVER = 21, // HP into new shield
    ATTR_TYPE_FOUR_ELEMENT_DMG = 22,
}
