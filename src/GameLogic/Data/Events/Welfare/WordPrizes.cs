namespace GameLogic;

/// <summary>What the words of a feast are exchanged for. Feasts tell it in messages of their own, but all alike.</summary>
public sealed class WordPrizes
{
    /// <summary>How often each was taken.</summary>
    public IReadOnlyDictionary<uint, uint> Taken { get; set; } = new Dictionary<uint, uint>();
    public IReadOnlyList<CSFestivalExchangeCfgEntry> All { get; set; } = [];

    /// <summary>The picture of its page; "": the usual one.</summary>
    public string Place { get; set; } = "";

    public uint Left(CSFestivalExchangeCfgEntry prize) =>
        prize.ExchangeCnt - Math.Min(prize.ExchangeCnt, Taken.GetValueOrDefault(prize.DangWei));

    public static bool HasWords(CSFestivalExchangeCfgEntry prize)
    {
        for (int i = 0; i < prize.ConsumeCnt; i++) // asked every second
            if (Game.Have(prize.ConsumeList[i].ItemID) < prize.ConsumeList[i].ItemCnt)
                return false;
        return true;
    }

    public bool CanTakeOne()
    {
        foreach (var prize in All)
            if (prize.ConsumeCnt > 0 && Left(prize) > 0 && HasWords(prize))
                return true;
        return false;
    }
}
