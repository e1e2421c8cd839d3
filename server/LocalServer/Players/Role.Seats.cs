namespace LocalServer.Players;

// The fated seats.
sealed partial class Role
{
    uint m_seat;

    /// <summary>0: none. Everybody gets up when the seats are fought for anew.</summary>
    public uint Seat
    {
        get => SeatWeek == ThisSeatWeek ? m_seat : 0;
        set => (m_seat, SeatWeek) = (value, value != 0 ? ThisSeatWeek : 0);
    }

    /// <summary>When he sat down; 0 once he knows that he has had to get up. Kept behind the seat, whose setter changes it.</summary>
    public int SeatWeek { get; set; }
    public bool HasLostSeat => SeatWeek != 0 && SeatWeek != ThisSeatWeek;

    /// <summary>The fights begin on Fridays; the first day of all was a Thursday.</summary>
    static int ThisSeatWeek => (Clock.Day + 6) / 7;

    public uint SeatSince { get; set; }

    /// <summary>Whom he goes to fight next.</summary>
    public uint SeatWanted { get; set; }
    public List<SeatFight> SeatFights { get; set; } = [];
    public bool HasSeatNews { get; set; }
}

/// <param name="Who">The other player; empty: something else kept the seat.</param>
/// <param name="Status">How it ended, as the client counts it.</param>
sealed record SeatFight(uint Time, uint Rank, string Who, int Status);
