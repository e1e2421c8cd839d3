namespace net;

/// <summary>Requests about telling others of the game.</summary>
public enum FBActOp
{
    Report = 1, // it is done
    Claim = 2, // award wanted
}
