namespace ResDef;

/// <summary>Quality grades.</summary>
public enum ColorQuality
{
    COLOR_NONE = 0,
    COLOR_BAI = 1,
    COLOR_LV = 2,
    COLOR_LAN = 3,
    COLOR_ZI = 4,
    COLOR_CHEN = 5,
    COLOR_HONG = 6,
    COLOR_GOLD = 7,
    COLOR_BLACKGOLD = 8,
}
