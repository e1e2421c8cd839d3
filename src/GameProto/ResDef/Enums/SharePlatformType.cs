namespace ResDef;

/// <summary>Platforms for sharing.</summary>
public enum SharePlatformType
{
    SHARE_PLATFORM_TYPE_FACEBOOK = 1,
    SHARE_PLATFORM_TYPE_DOUYIN = 2,
}
