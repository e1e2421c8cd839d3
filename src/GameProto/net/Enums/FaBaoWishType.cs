namespace net;

/// <summary>How much incense is lit for old owners of treasures; one stick is sometimes free.</summary>
public enum FaBaoWishType
{
    One = 1,
    Ten = 2,
}
