namespace ResDef;

/// <summary>Kinds of soul.</summary>
public enum ResSoulType
{
    SOUL_RES_HORSE = 1,
    SOUL_RES_WING = 2,
    SOUL_RES_LINGGEN = 3,
    SOUL_RES_BEAST_DRAGON = 4,
    SOUL_RES_BEAST_TIGER = 5,
    SOUL_RES_BEAST_ZHUQUE = 6,
    SOUL_RES_BEAST_TORTOISE = 7,
}
