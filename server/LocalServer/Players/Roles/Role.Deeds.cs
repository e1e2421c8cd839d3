using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>A red dot that the player has not looked at.</summary>
readonly record struct Mark(int Type, int Param);

/// <param name="Day">The last one of the list.</param>
/// <param name="Place">0: not in it.</param>
sealed record ListPlace(int Day, int Place);

// What the role has done.
sealed partial class Role
{
    readonly Dictionary<string, long[]> m_told = [];
    (int, int, int, ushort, uint, uint, int, bool, int, ((int, uint), int, int, int)) m_deedsSeen;

    public Tally Counts { get; set; } = new();

    /// <summary>By activity, for the run that was last played.</summary>
    public Dictionary<int, RunTally> Runs { get; set; } = [];

    /// <summary>By ranking: where he stood when the list was last closed.</summary>
    public Dictionary<int, ListPlace> Places { get; set; } = [];
    public HashSet<Mark> Marks { get; set; } = [];

    /// <summary>A group of activities that a developer has opened for this role.</summary>
    [JsonIgnore]
    public string? ShownGroup { get; set; }

    /// <summary>The day on which it began, so that later days of a week can be seen; null: it is new each day.</summary>
    [JsonIgnore]
    public int? ShownSince { get; set; }

    [JsonIgnore]
    public Features.Calendar.Known? KnownRuns { get; set; }

    public RunTally CountsIn(CSActivityOpenEntry run)
    {
        var known = Runs.GetValueOrDefault(run.ActivityID);
        if (known?.IsOf(run) == true)
            return known;
        var last = known?.Last;
        if (last?.IsOf(run) == true)
            return Runs[run.ActivityID] = last;
        if (known?.IsPaidFor == true)
            (last, known.Last) = (known, null);
        return Runs[run.ActivityID] = new() { Since = run.OpenTime, Last = last };
    }

    /// <summary>False when the client has heard exactly this. Whoever asks tells it.</summary>
    public bool HasNews(string of, params ReadOnlySpan<long> now)
    {
        if (m_told.TryGetValue(of, out long[]? told) && now.SequenceEqual(told))
            return false;
        Told(of, now);
        return true;
    }

    public bool HasNews(string of, long progress, bool isTaken) => HasNews(of, progress, isTaken ? 1 : 0);

    /// <summary>The client hears this now.</summary>
    public void Told(string of, params ReadOnlySpan<long> now)
    {
        if (m_told.TryGetValue(of, out long[]? told) && told.Length == now.Length)
            now.CopyTo(told);
        else
            m_told[of] = now.ToArray();
    }

    /// <summary>A client that has just come knows nothing yet.</summary>
    public void BeginAnew()
    {
        m_told.Clear();
        m_deedsSeen = default;
    }

    (int Pieces, uint Level) GearWorn
    {
        get
        {
            var (pieces, level) = (0, 0u);
            foreach (var piece in Pieces)
                if (piece.IsWorn)
                    (pieces, level) = (pieces + 1, Math.Max(level, piece.Level));
            return (pieces, level);
        }
    }

    /// <summary>Whether anything that tasks count has changed since this was last asked.</summary>
    public bool HasNewDeeds()
    {
        int counted = Counts.Changes,
            wins = 0;
        foreach (var run in Runs.Values)
            counted += run.Changes;
        foreach (var record in Chapters.Values)
            wins += record.Wins;
        var taken = (GearWorn, FightingPets.Count(pet => pet != 0), FormLine.Count, Moves.Count);
        var now = (counted, wins, OpenChapter, Level, Mount.Level, Wings.Level, HuntLevel, HasEverything, Clock.Day, taken);
        if (now == m_deedsSeen)
            return false;
        m_deedsSeen = now;
        return true;
    }

    public void Did(Deed deed, long count = 1) => Counts.Add(deed.ToString(), count);

    /// <param name="of">The chapter, where one is meant.</param>
    /// <param name="day">Counts this day only, where it counts at all.</param>
    public long Done(Deed deed, int of, int? day = null) =>
        deed switch
        {
            Deed.Level => Level,
            Deed.MountLevel => Mount.Level,
            Deed.WingLevel => Wings.Level,
            Deed.HuntLevel => HuntLevel,
            Deed.WearPieces => GearWorn.Pieces,
            Deed.ForgeLevel => GearWorn.Level,
            Deed.TakePetAlong => FightingPets.Count(pet => pet != 0),
            Deed.TakeForm => FormLine.Count,
            Deed.TakeMove => Moves.Count,
            Deed.Company => Done(Deed.Friend, of, day) + Done(Deed.SendStamina, of, day),
            Deed.PassChapter => Chapters.TryGetValue(of, out var record) && record.Wins > 0 ? 1 : 0,
            _ => day is { } one ? Counts.On(one, deed.ToString()) : Counts.Ever(deed.ToString()),
        };
}
