namespace net;

/// <summary>Element of a token.</summary>
public enum WuXingLingElemType
{
    JIN = 1, // metal
    MU = 2, // wood
    SHUI = 3, // water
    HUO = 4, // fire
    TU = 5, // earth
}
