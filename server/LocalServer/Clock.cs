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
    static Quarter s_quarter = new(0, OffsetOf(0));

    sealed record Quarter(uint Number, int Offset);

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
        public int Ahead;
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
            var known = s_quarter;
            if (known.Number != number)
                s_quarter = known = new(number, OffsetOf(number * seconds));
            return known.Offset;
        }
    }

    /// <summary>In summer another one than in winter: what began before the clocks were changed keeps its day.</summary>
    static int OffsetOf(uint time) => (int)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(time)).TotalSeconds;

    /// <summary>Changes at midnight of the world's wall clock.</summary>
    public static int Day => (int)((Now + Offset) / DaySeconds);

    public static int DayOf(uint time) => (int)((time + OffsetOf(time)) / DaySeconds);

    /// <summary>The Monday of its week.</summary>
    public static int WeekOf(int day) => day - (day - 4) % 7;

    public static int ThisWeek => WeekOf(Day);

    public static uint BeginOf(int day)
    {
        var (zone, midnight) = (TimeZoneInfo.Local, new DateTime(1970, 1, 1).AddDays(day));
        // where summer ends at one o'clock, midnight comes twice: the day begins with the first
        var offset = zone.IsAmbiguousTime(midnight) ? zone.GetAmbiguousTimeOffsets(midnight).Max() : zone.GetUtcOffset(midnight);
        return (uint)(day * (long)DaySeconds - (long)offset.TotalSeconds);
    }
}
