namespace GameLogic;

/// <summary>Outcome of a request at the client.</summary>
public enum CSMsgResult
{
    NoError = 0,
    NetworkError = 1,
    InternalError = 2,
    MsgTimeOut = 3,
    PingTimeOut = 4,
}
