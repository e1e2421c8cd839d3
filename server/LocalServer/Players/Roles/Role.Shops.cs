namespace LocalServer.Players;

// What the shops remember of the role.
sealed partial class Role
{
    public SignCard SignIn { get; set; } = new();
    public SignCard LuxurySignIn { get; set; } = new();

    /// <summary>When the free box of a kind was last opened.</summary>
    public Dictionary<byte, uint> FreeBoxes { get; set; } = [];

    /// <summary>When an advert of a kind was last seen.</summary>
    public Dictionary<byte, uint> Watched { get; set; } = [];

    /// <summary>All money ever paid.</summary>
    public int Charged { get; set; }

    /// <summary>When it was paid last; 0: never.</summary>
    public uint LastCharge { get; set; }
}
