namespace LocalServer.Players;

/// <summary>Friends, requests and blocks of a role. Stored apart from the role, as other players change it too.</summary>
sealed class Contacts
{
    public HashSet<ulong> Friends { get; set; } = [];
    public HashSet<ulong> Applicants { get; set; } = [];
    public HashSet<ulong> Blocked { get; set; } = [];

    /// <summary>Stamina that waits, by giver.</summary>
    public Dictionary<ulong, int> Gifts { get; set; } = [];
    public bool RefusesInvites { get; set; }

    /// <summary>Private talks, by partner.</summary>
    public Dictionary<ulong, PrivateTalk> Talks { get; set; } = [];

    /// <summary>Residents who have asked to be friends: they do so once.</summary>
    public HashSet<ulong> AskedBy { get; set; } = [];

    /// <summary>The last day on which residents came by.</summary>
    public int MetOn { get; set; }

    public int Day { get; set; }

    /// <summary>Today, by friend.</summary>
    public Dictionary<ulong, int> Sent { get; set; } = [];
    public int TakenToday { get; set; }

    public void StartDay(int day)
    {
        if (Day == day)
            return;
        (Day, TakenToday) = (day, 0);
        Sent.Clear();
    }
}

/// <summary>What two people have said to each other, as one of them remembers it.</summary>
sealed class PrivateTalk
{
    const int MostLines = 40;

    public List<PrivateLine> Lines { get; set; } = [];
    public bool IsRead { get; set; } = true;

    public void Add(PrivateLine line)
    {
        if (Lines.Count == MostLines)
            Lines.RemoveAt(0);
        Lines.Add(line);
        IsRead = line.IsOwn;
    }
}

readonly record struct PrivateLine(bool IsOwn, uint Time, string Text);
