namespace net;

/// <summary>Who says what is in a box of a pack.</summary>
public enum ItemBoxType
{
    Fixed = 0,
    Chosen = 1, // the player picks
}
