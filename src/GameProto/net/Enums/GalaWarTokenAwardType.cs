namespace net;

/// <summary>Free or paid reward.</summary>
public enum GalaWarTokenAwardType
{
    GALA_WAR_TOKEN_AWARD_TYPE_NORMAL = 1, // normal award of level
    GALA_WAR_TOKEN_AWARD_TYPE_ADVANCE = 2, // advanced award of level
}
