using System.Globalization;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Which timed activities run: by a cycle of four weeks, by weekdays, by the age of the role, or around the lunar new year.
/// Told when a role enters and at midnight.
/// </summary>
static class Calendar
{
    const int Week = 7,
        Cycle = 28,
        FirstMonday = 4,
        MostTold = 60;
    const int FeastBegins = -3,
        FeastEnds = 3;

    static readonly ChineseLunisolarCalendar s_moon = new();

    public static void Register(Game game)
    {
        game.Entered += Tell;
        game.On<CSGetActivityNextOpenTimeReq, CSGetActivityNextOpenTimeRes>(
            (player, q) =>
                new()
                {
                    ActivityType = q.ActivityType,
                    OpenTime = player.Role is { } role ? (int)NextOf(role, player.Server, (ActivityType)q.ActivityType) : 0,
                }
        );
    }

    public static void Tell(Player player)
    {
        CSActivityOpenEntry[] all = [.. All(player.Role!, player.Server).Take(MostTold).Select(Told)];
        player.Push(new CSNotifyActivityOpenConfig { ActivityList = all });
    }

    /// <summary>
    /// A client compares with its own time. While the clock is put back over midnight, what began there has begun for it, too, and what
    /// ended there is over.
    /// </summary>
    static CSActivityOpenEntry Told(CSActivityOpenEntry run)
    {
        uint begin = BeginTold(run),
            end = IsOn(run) ? run.EndTime : Math.Min(run.EndTime, JustNow);
        return (begin, end) == (run.OpenTime, run.EndTime)
            ? run
            : new()
            {
                ActivityID = run.ActivityID,
                ActivityType = run.ActivityType,
                ActivityTypeParam = run.ActivityTypeParam,
                OpenTime = begin,
                EndTime = end,
                DelayTime = run.DelayTime,
            };
    }

    public static uint BeginTold(CSActivityOpenEntry run) => Math.Min(run.OpenTime, JustNow);

    /// <summary>A client counts on by itself, and may be a little behind.</summary>
    static uint JustNow => Clock.Now - 10;

    /// <summary>Of one role on one day. Dozens of events ask after each of its requests.</summary>
    public sealed record Known(int Day, uint Born, string? Group, int? Since, CSActivityOpenEntry[] Runs);

    static CSActivityOpenEntry[] Runs(Role role, Server server)
    {
        if (
            role.KnownRuns is { } known
            && known.Day == Clock.Day
            && known.Born == role.CreateTime
            && known.Group == role.ShownGroup
            && known.Since == role.ShownSince
        )
            return known.Runs;
        var (first, last) = role.ShownSince is { } since ? (since, Math.Max(Clock.Day, since + Week - 1)) : (Clock.Day, Clock.Day);
        CSActivityOpenEntry[] runs =
        [
            .. Rows(server)
                .Select(row => role.ShownGroup == row.Group ? Entry(row, first, last) : Run(row, Clock.Day, Clock.DayOf(role.CreateTime)))
                .OfType<CSActivityOpenEntry>(),
        ];
        role.KnownRuns = new(Clock.Day, role.CreateTime, role.ShownGroup, role.ShownSince, runs);
        return runs;
    }

    public static bool IsOn(CSActivityOpenEntry run) => run.OpenTime == 0 || !Clock.IsOver(run.EndTime);

    /// <summary>What has ended makes room for another run of its kind.</summary>
    static bool Lingers(CSActivityOpenEntry run, CSActivityOpenEntry[] runs)
    {
        foreach (var other in runs)
            if (other.ActivityType == run.ActivityType && other.EndTime > run.EndTime)
                return false;
        return true;
    }

    /// <summary>Those that run, and those that have ended but linger.</summary>
    static IEnumerable<CSActivityOpenEntry> All(Role role, Server server)
    {
        var runs = Runs(role, server);
        return runs.Where(run => IsOn(run) || Lingers(run, runs));
    }

    /// <summary>The present run of an activity; null while there is none. Its opening time is 0 for one that never ends.</summary>
    public static CSActivityOpenEntry? RunOf(Role role, Server server, ActivityType type, bool lingers = false)
    {
        var runs = Runs(role, server);
        foreach (var run in runs)
            if (run.ActivityType == (int)type && (IsOn(run) || lingers && Lingers(run, runs)))
                return run;
        return null;
    }

    /// <summary>Whether it ran on a day that may have passed.</summary>
    public static bool RanOn(int day, Role role, Server server, ActivityType type) =>
        Rows(server)
            .Any(row =>
                row.ActivityType == (int)type
                && Run(row, day, Clock.DayOf(role.CreateTime)) is { } run
                && (run.OpenTime == 0 || run.EndTime >= Clock.BeginOf(day))
            );

    /// <summary>Why nothing begins in an activity that does not run. Whoever has its window open from yesterday hears that it is over.</summary>
    public static Refusal WhyClosed(Role role, Server server, ActivityType type) =>
        RunOf(role, server, type, lingers: true) != null || RanOn(Clock.Day - 1, role, server, type) ? Refusal.Over : Refusal.NotRunning;

    /// <summary>All that run now: cheaper than to ask for each.</summary>
    public static HashSet<ActivityType> Running(Role role, Server server) =>
        [.. All(role, server).Where(IsOn).Select(run => (ActivityType)run.ActivityType)];

    /// <summary>1 on its first day. While it lingers, its last day goes on.</summary>
    public static int DayIn(CSActivityOpenEntry run) => Math.Min(Clock.Day, Clock.DayOf(run.EndTime)) - Clock.DayOf(run.OpenTime) + 1;

    /// <summary>How many he can be there. What is shown to developers has them all.</summary>
    public static int DaysOf(Role role, CSActivityOpenEntry run) =>
        role.ShownGroup != null || run.OpenTime == 0 ? int.MaxValue : Clock.DayOf(run.EndTime) - Clock.DayOf(run.OpenTime) + 1;

    static IEnumerable<CalendarConfig> Rows(Server server) =>
        server.Tables.Rows<CalendarConfig>().Where(row => server.Game.Activities.Contains((ActivityType)row.ActivityType));

    /// <param name="born">The day on which the role was made.</param>
    public static CSActivityOpenEntry? Run(CalendarConfig row, int today, int born)
    {
        if (row is { FirstAge: 0, LastAge: 0, Feast: 0 } && row.Weeks[0] == 0 && row.Days[0] == 0)
            return Entry(row, 0, 0);
        for (int day = today; day >= today - row.Lingers; day--)
            if (IsOn(row, day, born))
                return Entry(row, Edge(row, day, born, -1), Edge(row, day, born, 1));
        return null;
    }

    static CSActivityOpenEntry Entry(CalendarConfig row, int first, int last) =>
        new()
        {
            ActivityID = row.ActivityID,
            ActivityType = row.ActivityType,
            ActivityTypeParam = row.Variant,
            OpenTime = first == 0 ? 0 : Clock.BeginOf(first),
            EndTime = first == 0 ? 0 : Clock.BeginOf(last + 1) - 1,
            DelayTime = Clock.BeginOf(last + 1 + row.Lingers) - Clock.BeginOf(last + 1),
        };

    /// <summary>The first or last day of a run. What has its weekdays or weeks does not run on from Sunday into Monday.</summary>
    static int Edge(CalendarConfig row, int day, int born, int step)
    {
        int length =
            row.Days[0] != 0 ? Week
            : row.Weeks[0] != 0 ? Cycle
            : int.MaxValue;
        while (IsOn(row, day + step, born) && (day + step - FirstMonday) / length == (day - FirstMonday) / length)
            day += step;
        return day;
    }

    // ---- what all share follows the days of those who have always been here: for a newcomer, a run begins with his own first day
    /// <summary>Whether two roles count for one run.</summary>
    public static bool IsOneRun(Server server, int activity, uint since, uint other) =>
        RunTally.AreSame(since, other) || FirstDay(server, activity, since) == FirstDay(server, activity, other);

    /// <summary>When a run of this role began for the others.</summary>
    public static uint BeginForAll(Server server, CSActivityOpenEntry run) => Clock.BeginOf(FirstDay(server, run.ActivityID, run.OpenTime));

    /// <summary>Whether the others see it, be it only because it lingers.</summary>
    public static bool IsShownToOthers(Server server, ActivityType type) =>
        Rows(server).Any(row => row.ActivityType == (int)type && Run(row, Clock.Day, born: 0) != null);

    /// <summary>Of the run that began for somebody at this midnight. For whoever has travelled since, that was another hour.</summary>
    static int FirstDay(Server server, int activity, uint midnight)
    {
        int day = Clock.DayOf(midnight + Clock.DaySeconds / 2);
        return Rows(server).FirstOrDefault(row => row.ActivityID == activity) is { } row && IsOn(row, day, 0) ? Edge(row, day, 0, -1) : day;
    }

    /// <summary>0 when it is today.</summary>
    /// <param name="day">Of the four weeks; 1 is their first Monday, and 29 is so again.</param>
    public static int DaysUntil(int day) => ((day - 1) % Cycle + Cycle - (Clock.Day - FirstMonday) % Cycle) % Cycle;

    static bool IsOn(CalendarConfig row, int day, int born)
    {
        int age = day - born + 1,
            at = (day - FirstMonday) % Cycle;
        return age >= Math.Max(1, row.FirstAge)
            && (row.LastAge == 0 || age <= row.LastAge)
            && (row.Weeks[0] == 0 || row.Weeks.Contains((byte)(at / Week + 1)))
            && (row.Days[0] == 0 || row.Days.Contains((byte)(at % Week + 1)))
            && (row.Feast == 0 || DaysAfterNewYear(day) is >= FeastBegins and <= FeastEnds);
    }

    static int DaysAfterNewYear(int day)
    {
        var date = DateTime.UnixEpoch.AddDays(day);
        return (date - s_moon.ToDateTime(date.Year, 1, 1, 0, 0, 0, 0)).Days;
    }

    /// <summary>0 when it will not come again, or never closes.</summary>
    public static uint NextOf(Role role, Server server, ActivityType type)
    {
        const int farthest = 366;
        int born = Clock.DayOf(role.CreateTime);
        for (int day = Clock.Day + 1; day <= Clock.Day + farthest; day++)
            if (Rows(server).Any(row => row.ActivityType == (int)type && IsOn(row, day, born) && Edge(row, day, born, -1) == day))
                return Clock.BeginOf(day);
        return 0;
    }
}
