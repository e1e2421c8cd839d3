namespace LocalServer;

static class Clock
{
    public const int DaySeconds = 86400;

    /// <summary>Seconds by which a developer has put the world's clock forward.</summary>
    public static int Ahead { get; set; }
    /// <summary>Seconds since 1970, UTC.</summary>
    public static uint Now => (uint)(DateTimeOffset.UtcNow.ToUnixTimeSeconds() + Ahead);
    /// <summary>Seconds that make the world's wall clock out of it.</summary>
    public static int Offset => (int)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.UtcNow).TotalSeconds;
    /// <summary>Changes at midnight of the world's wall clock.</summary>
    public static int Day => DayOf(Now);
    public static int DayOf(uint time) => (int)((time + Offset) / DaySeconds);
    /// <summary>The Monday of its week.</summary>
    public static int WeekOf(int day) => day - (day - 4) % 7;
    public static int ThisWeek => WeekOf(Day);
    public static uint BeginOf(int day) => (uint)(day * (long)DaySeconds - Offset);
}
