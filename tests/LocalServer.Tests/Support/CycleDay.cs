using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Days of the calendar's four weeks. 0 is the first Monday.</summary>
static class CycleDay
{
    const int Cycle = 28,
        FirstMonday = 4;

    /// <summary>No feast of a week runs on it.</summary>
    public const int WithoutFeasts = 21;

    /// <summary>Puts the clock forward to it.</summary>
    public static void Begin(int day) => Clock.Ahead += (day + Cycle - (Clock.Day - FirstMonday) % Cycle) % Cycle * Clock.DaySeconds;
}
