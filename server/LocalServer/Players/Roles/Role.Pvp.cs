namespace LocalServer.Players;

// What the role has done on the ladder.
sealed partial class Role
{
    public LadderRecord Ladder { get; set; } = new();
}

sealed class LadderRecord
{
    const int Kept = 10;

    public int Season { get; set; }
    public int Score { get; set; }

    /// <summary>When he has reached it.</summary>
    public uint ScoredAt { get; set; }

    /// <summary>The last season that has ended for him, and his score in it; 0: he did not fight.</summary>
    public int SeasonBefore { get; set; }
    public int ScoreBefore { get; set; }
    public uint ScoredAtBefore { get; set; }

    /// <summary>The highest part of the ladder ever reached.</summary>
    public int Best { get; set; }

    /// <summary>Of this season.</summary>
    public int Fights { get; set; }
    public uint Firsts { get; set; }
    public uint Wins { get; set; }
    public uint Beaten { get; set; }
    public uint Streak { get; set; }
    public uint LongestStreak { get; set; }

    /// <summary>End of the ban after leaving a match.</summary>
    public uint BarredUntil { get; set; }

    /// <summary>The newest first.</summary>
    public List<CsPvpHisBattleDataEntry> Last { get; set; } = [];

    public void Keep(CsPvpHisBattleDataEntry fight) => Last = [fight, .. Last.Take(Kept - 1)];
}
