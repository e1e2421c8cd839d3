using System.Runtime.CompilerServices;

/// <summary>
/// Every world of a test begins on the same Thursday morning, in a week with few events and far from the lunar new year: which
/// of them run today would change what the tests count. Servers in programs of their own inherit it.
/// </summary>
static class FixedDay
{
    static readonly DateTime s_begin = new(2026, 6, 11, 10, 0, 0, DateTimeKind.Local);

    [ModuleInitializer]
    internal static void Begin() =>
        Environment.SetEnvironmentVariable("WORLD_CLOCK_APART", $"{(int)(s_begin - DateTime.Now).TotalSeconds}");
}
