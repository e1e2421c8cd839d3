namespace net;

/// <summary>What can be done with the lord of an island.</summary>
public enum MHZBBattleType
{
    /// <summary>He is out of reach.</summary>
    None = 0,
    Fight = 1,

    /// <summary>He has been overtaken: he pays without a fight.</summary>
    Sweep = 3,
}
