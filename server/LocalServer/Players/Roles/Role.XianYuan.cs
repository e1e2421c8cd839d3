namespace LocalServer.Players;

// The fated seats. Whoever throws him out changes this at once, however busy he is: it is written under the lock of People.
sealed partial class Role
{
    uint m_seat;

    /// <summary>0: none. All seats are vacated at the start of a new round.</summary>
    public uint Seat
    {
        get => SeatWeek == ThisSeatWeek ? m_seat : 0;
        set => (m_seat, SeatWeek) = (value, value != 0 ? ThisSeatWeek : 0);
    }

    /// <summary>Week of the claim; 0 once the player was told of the loss. Stored after the seat, whose setter changes it.</summary>
    public int SeatWeek { get; set; }
    public bool HasLostSeat => SeatWeek != 0 && SeatWeek != ThisSeatWeek;

    /// <summary>The fights begin on Fridays; the first day of all was a Thursday.</summary>
    static int ThisSeatWeek => (Clock.Day + 6) / 7;

    /// <summary>Start of the unpaid time.</summary>
    public uint SeatSince { get; set; }

    /// <summary>Daily jade of the unpaid seat. Kept apart from the seat, which a new week clears before the payout.</summary>
    public uint SeatPays { get; set; }

    /// <summary>
    /// Unpaid minutes on the seats before, and what they have earned: as many days of jade as there are minutes in a day.
    /// </summary>
    public uint SeatMinutes { get; set; }
    public uint SeatEarned { get; set; }

    /// <summary>End of the round in which the seat was taken.</summary>
    public uint SeatWeekEnd => Clock.BeginOf(SeatWeek * 7 + 1);

    /// <summary>The seat chosen for the next fight.</summary>
    public uint SeatWanted { get; set; }
    public List<SeatFight> SeatFights { get; set; } = [];
    public bool HasSeatNews { get; set; }
}

/// <param name="Who">The other player; empty: something else kept the seat.</param>
sealed record SeatFight(uint Time, uint Rank, string Who, XianYuanRecordType Status);
