namespace LocalServer.Players;

/// <summary>A round of sign-in days. Whoever misses a day goes on where he was.</summary>
sealed class SignCard
{
    public int Signed { get; set; }
    public int LastDay { get; set; }

    /// <summary>Numbers of days whose extra award was taken.</summary>
    public HashSet<int> Totals { get; set; } = [];

    /// <summary>For the luxury round.</summary>
    public bool IsBought { get; set; }
}
