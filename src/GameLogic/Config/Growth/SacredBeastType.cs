namespace GameLogic;

/// <summary>The four beasts; also their ids in the tables.</summary>
public enum SacredBeastType
{
    INVALID = 0,
    DRAGON = 1,
    TIGER = 2,
    ZHUQUE = 3,
    TORTOISE = 4,
    MAX = 5,
}
