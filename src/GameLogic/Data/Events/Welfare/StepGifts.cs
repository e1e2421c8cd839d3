namespace GameLogic;

/// <summary>Gifts for so much money, spent or topped up while an event lasts.</summary>
public sealed class StepGifts
{
    /// <param name="Words">What a feast says to it.</param>
    public sealed record Step(
        int Id,
        int At,
        CSBootyAwardList Awards,
        CurrencyType Money = CurrencyType.CURRENCY_DIAMOND,
        string Words = ""
    );

    public IReadOnlyList<Step> All { get; set; } = [];

    /// <summary>So much until now, of each money.</summary>
    public IReadOnlyDictionary<CurrencyType, int> Sums { get; set; } = new Dictionary<CurrencyType, int>();
    public IReadOnlySet<int> Taken { get; set; } = new HashSet<int>();
    public long End { get; set; }

    public int SumFor(Step step) => Sums.GetValueOrDefault(step.Money);

    public bool IsReached(Step step) => SumFor(step) >= step.At;

    public bool IsTaken(Step step) => Taken.Contains(step.Id);

    public bool CanTakeOne()
    {
        for (int i = 0; i < All.Count; i++) // asked every second
            if (IsReached(All[i]) && !IsTaken(All[i]))
                return true;
        return false;
    }
}

/// <summary>Packs for what the player has earned, a few of each.</summary>
public sealed class PackShelf
{
    public IReadOnlyList<CSLevelLimitGiftCfgEntry> All { get; set; } = [];
    public IReadOnlyDictionary<uint, uint> Bought { get; set; } = new Dictionary<uint, uint>();

    public uint Left(CSLevelLimitGiftCfgEntry pack) => pack.MaxBuyCnt - Math.Min(pack.MaxBuyCnt, Bought.GetValueOrDefault(pack.DangWei));

    /// <summary>One that costs nothing.</summary>
    public bool HasGift()
    {
        for (int i = 0; i < All.Count; i++) // asked every second
            if (All[i].CurrencyCnt == 0 && Left(All[i]) > 0)
                return true;
        return false;
    }
}
