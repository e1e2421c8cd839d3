namespace net;

/// <summary>Variants of the snatch-treasure activity.</summary>
public enum SnatchTreasureUrn
{
    Jade = 1, // stakes what was charged
    Violet = 2, // stakes what was spent
}
