using LocalServer.Players;

namespace LocalServer.Features;

/// <param name="Run">The present one. One that lingers is not over: it can still be asked.</param>
sealed record Debts(Func<Role, Server, CSActivityOpenEntry?> Run, List<Func<Player, Tally, IEnumerable<CSBootyAwardItem>>> Take)
{
    /// <summary>What is good for one run only would come too late: it is used for him.</summary>
    public Func<Player, Tally, IReadOnlyList<CSBootyAwardItem>, IEnumerable<CSBootyAwardItem>> Use { get; set; } = (_, _, left) => left;
}

/// <summary>What somebody has earned and not taken when its event or its day ended comes by letter.</summary>
static class Leftovers
{
    public const uint Letter = 5030;

    const string Sent = "leftovers sent";

    /// <summary>Before anything else: the next run forgets what was done in the last one.</summary>
    public static void Send(Player player)
    {
        // tasks of the last day lead along the passes of runs that ended with it
        List<CSBootyAwardItem> left = [.. TakeDay(player)];
        foreach (var (activity, counts) in player.Role!.Runs.ToArray())
            if (DebtsOf(player.Server, activity) is { } debts)
                Settle(player, activity, counts, debts, left);
        player.Role.Counts.BeginDay();
        Send(player, left);
    }

    /// <summary>Of the last day on which he was here.</summary>
    static IEnumerable<CSBootyAwardItem> TakeDay(Player player)
    {
        var counts = player.Role!.Counts;
        int day = counts.Day;
        return day == 0 || day >= Clock.Day
            ? []
            : Claim.TakeRest(counts, day, player.Server.Game.DayDebts.SelectMany(claims => claims(player, day)));
    }

    public static void Send(Player player, IEnumerable<CSBootyAwardItem> left)
    {
        foreach (var gifts in Rewards.Join(left).Chunk(Rewards.MostListed))
            Mail.Send(player, Letter, [.. gifts]);
    }

    /// <summary>
    /// Where a purchase counts: in the present run, or in the last one if that ended before the payment arrived.
    /// What it brings comes by letter then.
    /// </summary>
    public static RunTally? PaidRun(Role role, int activity, CSActivityOpenEntry? now)
    {
        if (now != null)
            return role.CountsIn(now);
        var last = role.Runs.GetValueOrDefault(activity);
        last?.Forget(Sent);
        return last;
    }

    static Debts? DebtsOf(Server server, int activity) =>
        server.Game.Debts.GetValueOrDefault((ActivityType)(server.Tables.Find<CalendarConfig>(activity)?.ActivityType ?? activity));

    static void Settle(Player player, int activity, RunTally counts, Debts debts, List<CSBootyAwardItem> left)
    {
        bool isSettled = counts.Ever(Sent) > 0;
        if (debts.Run(player.Role!, player.Server) is { } now && now.ActivityID == activity && counts.IsOf(now))
        {
            // the clock had been ahead: it is not over after all
            if (isSettled)
                counts.Forget(Sent);
            return;
        }
        if (isSettled)
            return;
        counts.AddEver(Sent); // his last day is still looked at
        left.AddRange(debts.Use(player, counts, [.. debts.Take.SelectMany(take => take(player, counts))]));
    }
}
