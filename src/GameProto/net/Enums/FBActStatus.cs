namespace net;

/// <summary>State of sharing or liking the game.</summary>
public enum FBActStatus
{
    UnFinished = 0,
    UnCollected = 1, // done, award waits
    HaveCollected = 2,
}
