namespace GameLogic;

public enum SacredBeastType
{
    INVALID = 0,
    DRAGON = 1,
    TIGER = 2,
    ZHUQUE = 3,
    TORTOISE = 4,
    MAX = 5,
}
