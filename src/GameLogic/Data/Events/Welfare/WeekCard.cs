namespace GameLogic;

/// <summary>What a day of a week's card holds: one gift, or several to choose from.</summary>
public sealed record WeekGift(int Day, bool IsOptional, IReadOnlyList<PropSelectData> Options);

/// <summary>A card for a week, as the server tells of it.</summary>
public sealed class WeekCard
{
    readonly HashSet<int> m_taken = [];
    readonly Dictionary<int, uint> m_chosen = [];

    public IReadOnlyList<WeekGift> Gifts { get; set; } = [];
    public int Today { get; private set; }
    public bool IsBought { get; private set; }

    /// <summary>He has looked at it today.</summary>
    public bool IsSeen { get; private set; }
    public long End { get; private set; }

    public void Set(int today, bool bought, bool seen, long end, IEnumerable<int> taken, IEnumerable<(uint Day, uint Option)> chosen)
    {
        Today = today;
        IsBought = bought;
        IsSeen = seen;
        End = end;
        m_taken.Clear();
        m_taken.UnionWith(taken);
        m_chosen.Clear();
        foreach (var (day, option) in chosen)
            m_chosen[(int)day] = option;
    }

    public bool IsOpen => Gifts.Count > 0 && TimeUtil.GetServerSeconds() < End;

    public bool IsTaken(WeekGift gift) => m_taken.Contains(gift.Day);

    public bool CanTake(WeekGift gift) => IsBought && gift.Day <= Today && !IsTaken(gift);

    public bool HasAward
    {
        get
        {
            // its entrance asks every second
            for (int i = 0; i < Gifts.Count; i++)
                if (CanTake(Gifts[i]))
                    return true;
            return false;
        }
    }

    /// <summary>0: none yet.</summary>
    public uint ChoiceOf(WeekGift gift) => m_chosen.GetValueOrDefault(gift.Day);

    public bool LacksChoice => Gifts.Any(gift => gift.IsOptional && ChoiceOf(gift) == 0);

    /// <summary>null: the player has to choose first.</summary>
    public CSBootyAwardItem? AwardOf(WeekGift gift) =>
        gift.Options.FirstOrDefault(option => !gift.IsOptional || option.BootyID == ChoiceOf(gift))?.BootyList.AwardItem.FirstOrDefault();
}
