namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>Nights held out, one after the other.</summary>
    public int TidesHeld { get; set; }

    /// <summary>Chosen multiplier of a night's price and prizes.</summary>
    public uint TideTimes { get; set; } = 1;
}
