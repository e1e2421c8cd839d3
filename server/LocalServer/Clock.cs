namespace LocalServer;

/// <summary>The time of the world to which the work at hand belongs.</summary>
static class Clock
{
    public const int DaySeconds = 86400;

    /// <summary>Milliseconds for which a look at the system's clock serves. Each request asks for the time again and again.</summary>
    const int Fresh = 20;

    /// <summary>
    /// Seconds by which the whole world lives in another time than this
    /// machine: tests begin on a day of their own, whatever today is.
    /// </summary>
    static readonly int s_apart = int.TryParse(Environment.GetEnvironmentVariable("WORLD_CLOCK_APART"), out int apart) ? apart : 0;

    static long s_lookedAt = -Fresh,
        s_seconds;

    /// <summary>The last one that was asked for: zones change their offset only where one begins.</summary>
    static Quarter s_quarter = new(0, TimeZoneInfo.Local, 0);

    sealed record Quarter(uint Number, TimeZoneInfo Zone, int Offset);

    static void Look()
    {
        long now = Environment.TickCount64;
        if (now - Volatile.Read(ref s_lookedAt) < Fresh)
            return;
        var time = DateTimeOffset.UtcNow;
        s_seconds = time.ToUnixTimeSeconds() + s_apart;
        Volatile.Write(ref s_lookedAt, now);
    }

    /// <summary>Each server has its own hands of the clock. They flow with all that it starts, so no rule needs to pass them on.</summary>
    sealed class Hands
    {
        public int Ahead,
            Day;
        public uint Midnight;
        public TimeZoneInfo? Zone;
    }

    static readonly AsyncLocal<Hands?> s_hands = new();

    /// <summary>
    /// Set before a server starts its threads. Inherited by the
    /// caller, so that the next server it starts has the same clock.
    /// </summary>
    public static void Share() => s_hands.Value ??= new();

    /// <summary>Seconds by which a developer has put the world's clock forward.</summary>
    public static int Ahead
    {
        get => s_hands.Value?.Ahead ?? 0;
        set => (s_hands.Value ??= new()).Ahead = value;
    }

    /// <summary>This machine's. It changes between two starts of the program; only tests travel with a running one.</summary>
    public static TimeZoneInfo Zone
    {
        get => s_hands.Value?.Zone ?? TimeZoneInfo.Local;
        set
        {
            (s_hands.Value ??= new()).Zone = value;
            GoOn(Day);
        }
    }

    /// <summary>Seconds since 1970, UTC.</summary>
    public static uint Now
    {
        get
        {
            Look();
            return (uint)(s_seconds + Ahead);
        }
    }

    /// <summary>Seconds that make the world's wall clock out of it.</summary>
    public static int Offset
    {
        get
        {
            const uint seconds = 900;
            uint number = Now / seconds;
            var (known, zone) = (s_quarter, Zone);
            if (known.Number != number || known.Zone != zone)
                s_quarter = known = new(number, zone, OffsetOf(number * seconds));
            return known.Offset;
        }
    }

    /// <summary>In summer another one than in winter: what began before the clocks were changed keeps its day.</summary>
    static int OffsetOf(uint time) => (int)Zone.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(time)).TotalSeconds;

    /// <summary>
    /// Changes at midnight of the world's wall clock. One that has begun goes on when the clock is put back a little, or the world taken
    /// west: no day comes twice. Further back is a wrong clock that was put right.
    /// </summary>
    public static int Day
    {
        get
        {
            var (day, hands) = ((int)((Now + Offset) / DaySeconds), s_hands.Value);
            if (hands == null || day == hands.Day)
                return day;
            if (day != hands.Day - 1)
                GoOn(day);
            return hands.Day;
        }
    }

    /// <summary>For a world that had reached this day when it was shut, and for who means to go back.</summary>
    public static void GoOn(int day)
    {
        var hands = s_hands.Value ??= new();
        (hands.Midnight, hands.Day) = (BeginOf(day), day);
    }

    /// <summary>Also what ended with a day that has been over once.</summary>
    public static bool IsOver(uint time) => time <= Now || time < s_hands.Value?.Midnight;

    public static int DayOf(uint time) => (int)((time + OffsetOf(time)) / DaySeconds);

    /// <summary>The Monday of its week.</summary>
    public static int WeekOf(int day) => day - (day - 4) % 7;

    public static int ThisWeek => WeekOf(Day);

    public static uint BeginOf(int day)
    {
        var (zone, midnight) = (Zone, new DateTime(1970, 1, 1).AddDays(day));
        // where summer ends at one o'clock, midnight comes twice: the day begins with the first
        var offset = zone.IsAmbiguousTime(midnight) ? zone.GetAmbiguousTimeOffsets(midnight).Max() : zone.GetUtcOffset(midnight);
        return (uint)(day * (long)DaySeconds - (long)offset.TotalSeconds);
    }
}
