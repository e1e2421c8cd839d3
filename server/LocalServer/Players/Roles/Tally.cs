using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>How often things were done, today and in all.</summary>
class Tally
{
    public int Day { get; set; }
    public Dictionary<string, long> Of { get; set; } = [];
    public Dictionary<string, long> OfDay { get; set; } = [];

    /// <summary>Grows with each change.</summary>
    [JsonIgnore]
    public int Changes { get; private set; }

    /// <summary>Others count for him: before he comes on a new day, the last one stays as it is, for he has not been paid for it.</summary>
    [JsonIgnore]
    public bool IsByOthers { private get; set; }

    public long Ever(string what) => Of.GetValueOrDefault(what);

    public long Today(string what) => On(Clock.Day, what);

    /// <summary>Of past days only the last one is known, until something is counted today.</summary>
    public long On(int day, string what) => Day == day ? OfDay.GetValueOrDefault(what) : 0;

    public void Add(string what, long count = 1)
    {
        Changes++;
        Of[what] = Ever(what) + count;
        if (IsByOthers && Day != Clock.Day)
            return;
        BeginDay();
        OfDay[what] = Today(what) + count;
    }

    public void BeginDay()
    {
        if (Day == Clock.Day)
            return;
        Day = Clock.Day;
        OfDay.Clear();
    }

    /// <summary>For what belongs to no day: the last one is still looked at.</summary>
    public void AddEver(string what)
    {
        Changes++;
        Of[what] = Ever(what) + 1;
    }

    /// <summary>What was counted on a day that has not come yet was done today.</summary>
    public void ForgetFuture(int today) => Day = Math.Min(Day, today);

    /// <summary>A time, or a day, that was written down. One that has not come is now: the clock had been ahead.</summary>
    public long When(string what, long now) => Ever(what) > now ? Of[what] = now : Ever(what);

    /// <summary>How much something has grown since this was first asked.</summary>
    public long Grown(string what, long now)
    {
        Of.TryAdd(what, now);
        return now - Of[what];
    }

    /// <summary>Begins to count from nothing.</summary>
    public void Forget(string what)
    {
        Changes++;
        Of.Remove(what);
        OfDay.Remove(what);
    }
}

/// <summary>What was done in one run of an activity.</summary>
sealed class RunTally : Tally
{
    public uint Since { get; set; }

    /// <summary>Something was bought that counts until the end.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public bool IsPaidFor { get; set; }

    /// <summary>The one before, where that was paid for: it may go on once a wrong clock is put right.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public RunTally? Last { get; set; }

    /// <summary>Whoever travels finds that it began some hours earlier or later: the day is another one there, the run is the same.</summary>
    public bool IsOf(CSActivityOpenEntry run) => AreSame(Since, run.OpenTime);

    public static bool AreSame(uint since, uint other) => Math.Abs((long)since - other) < Clock.DaySeconds;
}
