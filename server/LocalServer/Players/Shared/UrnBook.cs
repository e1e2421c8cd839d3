namespace LocalServer.Players;

/// <summary>The urn lottery: pots, past winners, unclaimed prizes.</summary>
sealed class UrnBook
{
    const int MostKept = 60;

    public uint Since { get; set; }
    public Dictionary<uint, UrnRound> Now { get; set; } = [];

    /// <summary>The last one first.</summary>
    public List<UrnRound> Past { get; set; } = [];
    public Dictionary<ulong, List<int>> Owed { get; set; } = [];

    public void Close(UrnRound round)
    {
        Past.Insert(0, round);
        if (Past.Count > MostKept)
            Past.RemoveRange(MostKept, Past.Count - MostKept);
    }
}

/// <summary>One filling of an urn. Players know the numbers of their lots; all others belong to residents.</summary>
sealed class UrnRound
{
    public uint Urn { get; set; }
    public uint Number { get; set; } = 1;
    public uint Began { get; set; }
    public uint DrawnAt { get; set; }
    public int Drawn { get; set; }
    public ulong Winner { get; set; }
    public Dictionary<ulong, List<int>> Lots { get; set; } = [];

    public int Taken => Lots.Values.Sum(numbers => numbers.Count);
}
