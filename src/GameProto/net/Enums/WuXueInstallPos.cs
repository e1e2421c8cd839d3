namespace net;

/// <summary>Places of a martial art; 0 = not worn.</summary>
public enum WuXueInstallPos
{
    WUXUE_INSTALL_POS_NONE = 0,
    WUXUE_INSTALL_POS_LEFT = 1,
    WUXUE_INSTALL_POS_RIGHT = 2,
}
