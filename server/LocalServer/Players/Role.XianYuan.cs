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

    /// <summary>Since when he has sat there without being paid.</summary>
    public uint SeatSince { get; set; }

    /// <summary>Jade a day of the seat that is being paid for; it is told apart from the seat, which a new week takes away before he has been paid.</summary>
    public uint SeatPays { get; set; }

    /// <summary>Unpaid minutes on the seats before, and what they have earned: as many days of jade as there are minutes in a day.</summary>
    public uint SeatMinutes { get; set; }
    public uint SeatEarned { get; set; }

    /// <summary>When the present round of seats ends for whoever sat down in it.</summary>
    public uint SeatWeekEnd => Clock.BeginOf(SeatWeek * 7 + 1);

    /// <summary>Whom he goes to fight next.</summary>
    public uint SeatWanted { get; set; }
    public List<SeatFight> SeatFights { get; set; } = [];
    public bool HasSeatNews { get; set; }
}

/// <param name="Who">The other player; empty: something else kept the seat.</param>
/// <param name="Status">How it ended, as the client counts it.</param>
sealed record SeatFight(uint Time, uint Rank, string Who, int Status);
