namespace net;

/// <summary>Ways to tell others of the game.</summary>
public enum FBActType
{
    All = 0,
    Share = 1,
    ThumbUp = 2,
    Invite = 3,
}
