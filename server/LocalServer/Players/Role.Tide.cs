namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>Nights held out, one after the other.</summary>
    public int TidesHeld { get; set; }

    /// <summary>How often he wants to pay for a night, and to be paid.</summary>
    public uint TideTimes { get; set; } = 1;
}
