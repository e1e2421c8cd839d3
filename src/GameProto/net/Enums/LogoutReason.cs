namespace net;

/// <summary>Why the server ends a session.</summary>
public enum LogoutReason
{
    LoggedInElsewhere = 1,
    OwnLogout = 6,
}
