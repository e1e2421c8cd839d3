namespace net;

/// <summary>State of a carnival day that has begun.</summary>
public enum TribalCarnivalLoginStatus
{
    Missed = 0, // can be made up
    Ready = 1,
    Taken = 2,
}
