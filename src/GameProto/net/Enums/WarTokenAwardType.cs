namespace net;

/// <summary>Free or paid reward.</summary>
public enum WarTokenAwardType
{
    WAR_TOKEN_AWARD_TYPE_NORMAL = 1,
    WAR_TOKEN_AWARD_TYPE_ADVANCE = 2,
}
