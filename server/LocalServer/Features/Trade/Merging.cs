using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Several things of one group become one of a better group, or, with bad luck, one of a poorer one.</summary>
/// <param name="Needs">How many things it takes.</param>
/// <param name="Chance">In ten-thousandths.</param>
sealed record Merging(uint Needs, uint MinLevel, uint Money, uint Sum, uint Chance, uint Better, uint Poorer)
{
    const int Sure = 10000;

    /// <param name="groups">What belongs to which group, and how likely it comes out of it.</param>
    public static Refusal Merge(
        Role role,
        uint[] items,
        IReadOnlyList<(uint Item, uint Group, uint Weight)> groups,
        Func<uint, Merging?> recipe,
        out bool succeeds,
        out uint made
    )
    {
        (succeeds, made) = (false, 0);
        uint GroupOf(uint item) => groups.FirstOrDefault(row => row.Item == item).Group;
        uint group = GroupOf(items.FirstOrDefault());
        if (recipe(group) is not { } how || items.Length != how.Needs || items.Any(item => GroupOf(item) != group))
            return Refusal.NotAllowed;
        if (role.Level < how.MinLevel)
            return Refusal.Locked;
        var piles = items.CountBy(item => item).ToArray();
        if (piles.Any(pile => !role.Has(pile.Key, pile.Value)) || !role.Pay((CurrencyType)how.Money, how.Sum))
            return Refusal.NotEnough;
        foreach (var (item, count) in piles)
            role.Add(item, -count);
        succeeds = Random.Shared.Next(Sure) < how.Chance;
        made = Draw(groups, succeeds ? how.Better : how.Poorer);
        role.Add(made, 1);
        return Refusal.None;
    }

    public static uint Draw(IEnumerable<(uint Item, uint Group, uint Weight)> groups, uint group, uint without = 0) =>
        Lot.Draw([.. groups.Where(row => row.Group == group && row.Item != without)], row => row.Weight).Item;
}
