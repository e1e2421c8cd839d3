namespace net;

/// <summary>State of a sign-in day; missing = 3.</summary>
public enum SignInStateType
{
    SIGNIN_STATE_DONE = 1, // claimed
    SIGNIN_STATE_CAN = 2, // claimable
    SIGNIN_STATE_CANNOT = 3,
}
