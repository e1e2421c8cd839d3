using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Something that pays once, or once a day: a task, a box at so many points, a gift.</summary>
/// <param name="Key">Under which the counts remember that it was taken.</param>
sealed record Claim(string Key, bool IsReached, IEnumerable<CSBootyAwardItem> Awards, bool IsDaily = false)
{
    public bool IsTaken(Tally counts) => IsTaken(counts, Key, IsDaily);

    public static bool IsTaken(Tally counts, string key, bool isDaily) => (isDaily ? counts.Today(key) : counts.Ever(key)) > 0;

    /// <summary>Some cost diamonds: the gift of a day that was missed.</summary>
    public Refusal Buy(Player player, Tally counts, uint diamonds, IAwards reply)
    {
        if (IsTaken(counts))
            return Refusal.TakenAlready;
        return diamonds > 0 && !player.Role!.Pay(CurrencyType.CURRENCY_DIAMOND, diamonds)
            ? Refusal.NotEnough
            : Take(player, counts, [this], reply);
    }

    /// <summary>All that are reached and not taken yet, at once. It does not matter whether one was asked for or a list.</summary>
    public static Refusal Take(Player player, Tally counts, IEnumerable<Claim> asked, IAwards reply)
    {
        List<Claim> reached = [.. asked.Where(claim => claim.IsReached)],
            open = [.. reached.Where(claim => !claim.IsTaken(counts))];
        if (open.Count == 0)
            return reached.Count == 0 ? Refusal.NotAllowed : Refusal.TakenAlready;
        foreach (var claim in open)
            counts.Add(claim.Key);
        var gains = Rewards.Join(Rewards.Grant(player, open.SelectMany(claim => claim.Awards)).AwardItem);
        reply.Fill(Rewards.List([.. gains.Take(Rewards.MostListed)]));
        foreach (var more in gains.Skip(Rewards.MostListed).Chunk(Rewards.MostListed)) // the same window shows them
            player.Push(new CSBootyNotifyRes { BootyList = Rewards.List([.. more]) });
        return Refusal.None;
    }

    /// <summary>
    /// Marks as taken what is reached, and says what it was. One after the other, as one may ask for those before it.
    /// What belongs to a day is owed with that day.
    /// </summary>
    public static IEnumerable<CSBootyAwardItem> TakeRest(Tally counts, IEnumerable<Claim> all)
    {
        foreach (var claim in all)
        {
            if (claim.IsDaily || !claim.IsReached || claim.IsTaken(counts))
                continue;
            counts.Add(claim.Key);
            foreach (var award in claim.Awards)
                yield return award;
        }
    }

    /// <summary>The same for a day that has passed.</summary>
    public static IEnumerable<CSBootyAwardItem> TakeRest(Tally counts, int day, IEnumerable<Claim> all)
    {
        foreach (var claim in all)
        {
            if (!claim.IsReached || counts.On(day, claim.Key) > 0)
                continue;
            counts.AddEver(claim.Key);
            foreach (var award in claim.Awards)
                yield return award;
        }
    }
}

static class Answered
{
    /// <summary>Whatever the answer calls its awards.</summary>
    public static void Fill(this IAwards reply, CSBootyAwardList given) =>
        (reply.Awards.AwardItemCnt, reply.Awards.AwardItem) = (given.AwardItemCnt, given.AwardItem);
}
