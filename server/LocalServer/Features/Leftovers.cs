using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Whoever has paid for what an event gives bit by bit finds in a letter what he had not taken when it ended.</summary>
static class Leftovers
{
    public const uint Letter = 5030;
    const string Sent = "leftovers sent";

    /// <summary>Before anything else: the next run forgets what was done in the last one.</summary>
    public static void Send(Player player)
    {
        var role = player.Role!;
        List<CSBootyAwardItem> left = [];
        foreach (var (activity, (run, claims)) in player.Server.Router.Unpaid)
        {
            if (
                role.Runs.GetValueOrDefault(activity) is not { } counts
                || counts.Ever(Sent) > 0
                || run(role, player.Server) is { } now && counts.IsOf(now)
            )
                continue;
            left.AddRange(
                claims(player, counts).Where(claim => claim.IsReached && !claim.IsTaken(counts)).SelectMany(claim => claim.Awards)
            );
            counts.Add(Sent);
        }
        Mail.Send(player, Letter, Rewards.Join(left));
    }
}
