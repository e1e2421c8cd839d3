namespace LocalServer.Players;

// The fated seats.
sealed partial class Role
{
    /// <summary>0: none.</summary>
    public uint Seat { get; set; }
    public uint SeatSince { get; set; }
    /// <summary>Whom he goes to fight next.</summary>
    public uint SeatWanted { get; set; }
    public List<SeatFight> SeatFights { get; set; } = [];
    public bool HasSeatNews { get; set; }
}

/// <param name="Who">The other player; empty: something else kept the seat.</param>
/// <param name="Status">How it ended, as the client counts it.</param>
sealed record SeatFight(uint Time, uint Rank, string Who, int Status);
