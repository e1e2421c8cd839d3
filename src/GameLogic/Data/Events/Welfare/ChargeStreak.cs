namespace GameLogic;

/// <summary>An event that pays for each day on which enough was topped up.</summary>
public sealed class ChargeStreak
{
    IReadOnlyCollection<int> m_taken = [];
    int m_today;
    bool m_isEnough;

    public IReadOnlyList<(int Day, CSBootyAwardList Awards)> Days { get; private set; } = [];

    /// <summary>In money, for each day.</summary>
    public int Target { get; private set; }

    /// <summary>Days on which it was enough.</summary>
    public int Done { get; private set; }

    /// <summary>The day that the player is at.</summary>
    public int Current => m_isEnough ? Done : Done + 1;
    public bool IsEnoughToday => m_isEnough;

    /// <summary>Today's part of the sum, in percent.</summary>
    public int Reached => Target > 0 ? (int)Math.Min(100, m_today * 100L / Target) : 0;

    public void SetDays(IEnumerable<(int, CSBootyAwardList)> days, uint target) => (Days, Target) = ([.. days], (int)target);

    public void SetState(bool isEnough, int today, int done, IEnumerable<int> taken)
    {
        m_isEnough = isEnough;
        m_today = today;
        Done = done;
        m_taken = [.. taken];
    }

    public bool IsTaken(int day) => m_taken.Contains(day);

    public bool CanTake(int day) => day <= Done && !IsTaken(day);

    public bool IsAllTaken => Days.Count > 0 && m_taken.Count >= Days.Count;

    public bool HasRed()
    {
        for (int i = 0; i < Days.Count; i++) // asked every second
            if (CanTake(Days[i].Day))
                return true;
        return false;
    }
}
