namespace GameLogic;

/// <summary>The sacred beasts.</summary>
public enum SacredBeastType
{
    INVALID = 0,
    DRAGON = 1,
    TIGER = 2,
    ZHUQUE = 3,
    TORTOISE = 4,
    MAX = 5,
}
