using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>The world's clock stands on a day of the calendar's four weeks until this is disposed. 0 is the first Monday.</summary>
sealed class CycleDay : IDisposable
{
    const int Cycle = 28,
        FirstMonday = 4;

    /// <summary>No feast of a week runs on it.</summary>
    public const int WithoutFeasts = 21;

    public CycleDay(int day) => Clock.Ahead = (day + Cycle - (Clock.Day - FirstMonday) % Cycle) % Cycle * Clock.DaySeconds;

    public void Dispose() => Clock.Ahead = 0;
}
