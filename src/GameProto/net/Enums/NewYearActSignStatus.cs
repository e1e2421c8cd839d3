namespace net;

/// <summary>State of a new-year day.</summary>
public enum NewYearActSignStatus
{
    NEW_YEAR_ACT_SUPP_SIGNIN_STATUS = 0, // missed, can be made up
    NEW_YEAR_ACT_CAN_RECV_STATUS = 1, // reward waits
    NEW_YEAR_ACT_HAD_RECV_STATUS = 2, // day's reward is claimed
    NEW_YEAR_ACT_UN_RECV_STATUS = 3, // day has not come yet
}
