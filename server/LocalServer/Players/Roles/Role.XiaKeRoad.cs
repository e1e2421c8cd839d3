namespace LocalServer.Players;

// The road of deeds.
sealed partial class Role
{
    /// <summary>He wants to be known as a hero.</summary>
    public bool IsHero { get; set; }
}
