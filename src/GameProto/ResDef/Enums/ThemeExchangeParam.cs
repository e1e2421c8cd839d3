namespace ResDef;

/// <summary>Numbers of the theme mall that the server sets.</summary>
public enum ThemeExchangeParam
{
    /// <summary>So many charged diamonds ..</summary>
    Diamonds = 2,

    /// <summary>.. bring so many petals.</summary>
    Petals = 3,
}
