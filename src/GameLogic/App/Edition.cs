namespace GameLogic;

/// <summary>
/// What differs between the editions of one game. Each list of editions is a setting of the build; without it none differs.
/// </summary>
public static class Edition
{
    public static bool Is(string list) =>
        BaseConfigInfo.PlatformName is not "" and var name && DZylLib.GetSdkCfg(list).Split(',').Contains(name);
}
