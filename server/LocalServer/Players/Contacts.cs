namespace LocalServer.Players;

/// <summary>Whom a role knows. Others change it too, so it does not lie in the role.</summary>
sealed class Contacts
{
    public HashSet<ulong> Friends { get; set; } = [];
    public HashSet<ulong> Applicants { get; set; } = [];
    public HashSet<ulong> Blocked { get; set; } = [];
    /// <summary>Stamina that waits, by giver.</summary>
    public Dictionary<ulong, int> Gifts { get; set; } = [];
    public bool RefusesInvites { get; set; }

    public int Day { get; set; }
    /// <summary>Today, by friend.</summary>
    public Dictionary<ulong, int> Sent { get; set; } = [];
    public int TakenToday { get; set; }

    public void StartDay(int day)
    {
        if (Day == day) return;
        (Day, TakenToday) = (day, 0);
        Sent.Clear();
    }
}
