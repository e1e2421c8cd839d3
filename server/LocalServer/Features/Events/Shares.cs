using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Rewards for sharing the game, liking it and inviting others. No platform
/// reports to this world, so such a deed counts only for developers.
/// </summary>
static class Shares
{
    const int Report = 1,
        Claim = 2,
        Done = 1,
        Taken = 2;

    public static void Register(Game game)
    {
        game.Entered += player =>
        {
            player.Push(Config(player));
            Tell(player);
        };
        game.Rule<CSFbActOpReq, CSFbActOpRes>(
            (player, role, q, reply) =>
            {
                if (Award(Config(player), q.OpType) is not { } award)
                    return Refusal.NotAllowed;
                long state = State(role, q.OpType);
                if (q.Op == Report)
                {
                    if (!player.Server.Options.Developer)
                        return Refusal.NotAllowed;
                    if (state < Done)
                        role.Counts.Add(Key(q.OpType));
                    return Refusal.None;
                }
                if (q.Op != Claim || state < Done)
                    return Refusal.NotAllowed;
                if (state >= Taken)
                    return Refusal.TakenAlready;
                role.Counts.Add(Key(q.OpType));
                reply.Booty = Rewards.Grant(player, award.AwardItem);
                return Refusal.None;
            },
            Tell
        );
    }

    static CSShareActConfig Config(Player player) => player.Server.Authored.List<CSShareActConfig>("Shares")[0];

    static CSBootyAwardList? Award(CSShareActConfig all, int kind) =>
        kind switch
        {
            1 => all.ShareBooty,
            2 => all.DianZanBooty,
            3 => all.InviteBooty,
            _ => null,
        };

    /// <summary>Counts the deed, then its reward.</summary>
    static string Key(int kind) => $"share {kind}";

    static long State(Role role, int kind) => role.Counts.Ever(Key(kind));

    static void Tell(Player player) =>
        player.Push(new CSFbActData { ShareState = (byte)State(player.Role!, 1), DianZanState = (byte)State(player.Role!, 2) });
}
