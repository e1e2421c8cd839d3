namespace net;

public enum GalaxyPageType
{
    GalaxyBaseType = 0,
    GalaxyStarStoneType = 1,
    GalaxyBlendType = 2,
}
