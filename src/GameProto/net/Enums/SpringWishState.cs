namespace net;

/// <summary>State of the last spring wish.</summary>
public enum SpringWishState
{
    Waits = 0, // until the next day
    Ready = 1, // can be collected
    Granted = 2, // another can be made
}
