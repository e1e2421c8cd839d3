namespace GameLogic;

/// <summary>A pass as the server tells of it: its road, how far the player has come on it, and what he has taken.</summary>
public sealed class PassData
{
    /// <summary>The player's clock may run seconds behind the server's.</summary>
    const int ClockSlack = 5;

    readonly HashSet<(uint Level, bool More)> m_taken = [];

    public PassRoad Road { get; private set; } = new([]);
    public uint Level { get; private set; }
    public uint Exp { get; private set; }
    public uint BoughtAt { get; private set; }

    public void SetRoad(IEnumerable<PassLevel> levels) => Road = new(levels);

    public void Set(uint level, uint exp, uint boughtAt, IEnumerable<(uint Level, bool Free, bool More)> taken)
    {
        (Level, Exp, BoughtAt) = (level, exp, boughtAt);
        m_taken.Clear();
        foreach (var row in taken)
        {
            if (row.Free)
                m_taken.Add((row.Level, false));
            if (row.More)
                m_taken.Add((row.Level, true));
        }
    }

    public bool IsBuy => BoughtAt != 0 && TimeUtil.GetServerSeconds() + ClockSlack >= BoughtAt;

    /// <param name="more">What is kept for those who hold the pass.</param>
    public bool IsTaken(uint level, bool more) => m_taken.Contains((level, more));

    public bool CanTake(uint level, bool more) => level <= Level && !IsTaken(level, more) && (!more || IsBuy);

    /// <summary>The first level that holds something for the player; 0: none does.</summary>
    public uint FirstToTake
    {
        get
        {
            // its entrance asks every second
            for (int i = 0; i < Road.Levels.Count && Road.Levels[i].Level is var level && level <= Level; i++)
                if (CanTake(level, false) || CanTake(level, true))
                    return level;
            return 0;
        }
    }

    /// <summary>How many portions still lead anywhere.</summary>
    public int Most(int portion) => portion > 0 ? (int)((Road.ToTheEnd(Level, Exp) + portion - 1) / portion) : 0;

    /// <summary>What these levels hold, each thing once.</summary>
    /// <param name="left">Without what has been taken.</param>
    public List<CSBootyAwardItem> Awards(uint last, bool left) =>
        ResDef.Awards.Join(Road.Levels.Where(row => row.Level <= last).SelectMany(row => Of(row, false, left).Concat(Of(row, true, left))));

    IEnumerable<CSBootyAwardItem> Of(PassLevel row, bool more, bool left) =>
        left && IsTaken(row.Level, more) ? [] : (more ? row.More : row.Free).AwardItem;
}

/// <summary>What the windows of a pass ask of it.</summary>
public interface IPass
{
    PassData Data { get; }

    /// <summary>What it is sold as.</summary>
    uint Goods { get; }

    /// <summary>Levels that come with it.</summary>
    int Gift { get; }

    /// <summary>What a portion of experience brings, and costs.</summary>
    (int Exp, CurrencyType Money, int Price) Portion { get; }
    void Take(uint level, bool more);
    void BuyExp(int portions);
}
