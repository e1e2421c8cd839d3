namespace ResDef;

/// <summary>Objects on the island track.</summary>
public enum IslandAdvItemType
{
    IA_ITEMTYPE_NONE = 0,
    IA_ITEMTYPE_OBSTACLE = 1,
    IA_ITEMTYPE_SKILL = 2,
    IA_ITEMTYPE_WEAPON = 3,
    IA_ITEMTYPE_CALC = 4,
    IA_ITEMTYPE_BOSS = 5,
    IA_ITEMTYPE_JIESUAN = 6,
}
