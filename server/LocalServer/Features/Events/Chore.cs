using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Something to do at a feast: it counts from the feast's beginning, and pays once.</summary>
/// <param name="Stage">The day from which on it can be done, where that matters.</param>
/// <param name="Price">Nothing to do then: it is bought for diamonds.</param>
/// <param name="Limit">How often a day.</param>
sealed record Chore(uint Id, uint Stage, Deed Deed, uint Count, string Words, CSBootyAwardList Awards, uint Price = 0, uint Limit = 0)
{
    public string Key => $"chore {Id}";

    /// <summary>Since the role first came to it.</summary>
    public static long Since(Role role, Tally counts, Deed deed) => counts.Grown(Before(deed), role.Done(deed, 0));

    public static void Begin(Role role, Tally counts, IEnumerable<Chore> chores) => Begin(role, counts, chores.Select(chore => chore.Deed));

    public static void Begin(Role role, Tally counts, IEnumerable<Deed> deeds)
    {
        foreach (var deed in deeds)
            counts.Of.TryAdd(Before(deed), role.Done(deed, 0));
    }

    static string Before(Deed deed) => $"before {deed}";

    public long Progress(Role role, Tally counts) => Math.Clamp(Since(role, counts, Deed), 0, Count);

    public Claim Claim(Role role, Tally counts) => new(Key, Progress(role, counts) >= Count, Awards.AwardItem);
}
