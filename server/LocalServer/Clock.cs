namespace LocalServer;

static class Clock
{
    /// <summary>Seconds since 1970, UTC.</summary>
    public static uint Now => (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    /// <summary>Seconds that make the world's wall clock out of it.</summary>
    public static int Offset => (int)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.UtcNow).TotalSeconds;
    /// <summary>Changes at midnight of the world's wall clock.</summary>
    public static int Day => (int)((Now + Offset) / 86400);
}
