namespace net;

/// <summary>State of a fund reward.</summary>
public enum FundStateType
{
    FUND_STATE_CANNOT = 0, // day or level not reached
    FUND_STATE_DONE = 1, // reward was received
    FUND_STATE_CAN = 2, // reward can be received
    FUND_STATE_WAIT = 3, // not yet to be received
}
