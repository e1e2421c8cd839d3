using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A pack that holds what the player has chosen. What it costs in money stands with the goods of its number.</summary>
/// <param name="Boxes">What each may hold; an option's number is its place. Where there is one option only, nothing is chosen.</param>
/// <param name="Diamonds">0: it costs money, or nothing.</param>
sealed record ChosenPack(uint Id, string Name, uint Limit, CSBootyAwardList[][] Boxes, uint Diamonds = 0)
{
    string Key => $"pack {Id}";

    string KeyOf(int box) => $"pack {Id} box {box}";

    public IEnumerable<int> Numbers => Enumerable.Range(1, Boxes.Length);

    public bool IsOpen(int box) => Boxes[box - 1].Length > 1;

    public ItemBoxType TypeOf(int box) => IsOpen(box) ? ItemBoxType.Chosen : ItemBoxType.Fixed;

    public int Bought(Tally counts) => (int)counts.Ever(Key);

    /// <summary>0: nothing was chosen yet.</summary>
    public int Chosen(int box, Tally? counts) => IsOpen(box) ? (int)(counts?.Ever(KeyOf(box)) ?? 0) : 1;

    public Refusal Choose(Tally counts, uint box, long option)
    {
        if (box < 1 || box > Boxes.Length || !IsOpen((int)box) || option < 1 || option > Boxes[box - 1].Length)
            return Refusal.NotAllowed;
        counts.Of[KeyOf((int)box)] = option;
        return Refusal.None;
    }

    public Refusal May(Tally counts)
    {
        if (Bought(counts) >= Limit)
            return Refusal.NoneLeft;
        return Numbers.All(box => Chosen(box, counts) > 0) ? Refusal.None : Refusal.NotAllowed;
    }

    /// <summary>What is in it now. Whoever paid too late to have chosen gets the first of each.</summary>
    public CSBootyAwardItem[] Take(Tally? counts)
    {
        counts?.Add(Key);
        return [.. Numbers.SelectMany(box => Boxes[box - 1][Math.Max(1, Chosen(box, counts)) - 1].AwardItem)];
    }
}
