using System.Collections;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>
/// Turns over all days of the calendar for players of several ages and counts what calls on the trials page: events, those with a light,
/// and activities that the server tells of. A day that is bare or crowded is a fault.
/// </summary>
public static class Almanac
{
    const int Days = 28,
        MostTold = 60;

    static readonly (int Age, int Fewest, int Most)[] s_players =
    [
        (1, 1, 9),
        (2, 6, 15),
        (4, 7, 15),
        (8, 8, 15),
        (15, 8, 15),
        (22, 8, 15),
        (30, 8, 15),
    ];

    /// <summary>These stay, whatever the day.</summary>
    static readonly FuncType[] s_always =
    [
        FUNC_TYPE_HORSE,
        FUNC_TYPE_WELFARE,
        FUNC_TYPE_ACTIVITY,
        FUNC_TYPE_RANK,
        FUNC_TYPE_MAIL,
        FUNC_TYPE_CHALLENGE_ACTIVITY,
        FUNC_TYPE_COUPON,
    ];

    /// <summary>"gone Almanac" waits for the last page.</summary>
    public static void Start(string _) => Routine.Start(null, Steps(new("Almanac") { Keep = true }));

    static IEnumerator Steps(Node sign)
    {
        List<string> wrong = [];
        foreach (var (age, fewest, most) in s_players)
            for (int day = 1; day <= Days; day++)
            {
                Net.Send(new CSGMReq { input = $"calendar {day}" });
                Net.Send(new CSGMReq { input = $"day {age}" });
                bool answered = false;
                Net.Request(new CSHeatBeatReq(), done: _ => answered = true);
                while (!answered)
                    yield return null;
                yield return null;
                if (UISys.Mgr.GetWindow<GameMainUI>()?.GetChildPage(GameMainButton.BtnChallenge) is not MainLevelPage page)
                    break;
                var events = page.Entrances.Where(entrance => !s_always.Contains(entrance.FType)).ToList();
                int told = ActivityDataMgr.Instance.Count;
                string line =
                    $"day {day, 2} of the calendar, age {age, 2}: {told} told, {events.Count} events, "
                    + $"{events.Count(entrance => entrance.m_dot.Calls)} lit: "
                    + $"{string.Join(", ", events.Select(entrance => entrance.m_textName.Content))}";
                Log.Info(line);
                if (events.Count < fewest || events.Count > most || told > MostTold)
                    wrong.Add(line);
            }
        EngineObject.Destroy(sign);
        if (wrong.Count > 0)
            throw new InvalidOperationException($"{wrong.Count} days are bare or crowded, first {wrong[0]}");
    }
}
