using LocalServer.Players;
using static net.FBActStatus;

namespace LocalServer.Features;

/// <summary>
/// Rewards for sharing the game, liking it and inviting others. No platform
/// reports to this world, so such a deed counts only for developers.
/// </summary>
static class Shares
{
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
                var (kind, op) = ((FBActType)q.OpType, (FBActOp)q.Op);
                if (Award(Config(player), kind) is not { } award)
                    return Refusal.NotAllowed;
                var state = State(role, kind);
                if (op == FBActOp.Report)
                {
                    if (!player.Server.Options.Developer)
                        return Refusal.NotAllowed;
                    if (state < UnCollected)
                        role.Counts.Add(Key(kind));
                    return Refusal.None;
                }
                if (op != FBActOp.Claim || state < UnCollected)
                    return Refusal.NotAllowed;
                if (state >= HaveCollected)
                    return Refusal.TakenAlready;
                role.Counts.Add(Key(kind));
                reply.Booty = Rewards.Grant(player, award.AwardItem);
                return Refusal.None;
            },
            Tell
        );
    }

    static CSShareActConfig Config(Player player) => player.Server.Authored.List<CSShareActConfig>("Shares")[0];

    static CSBootyAwardList? Award(CSShareActConfig all, FBActType kind) =>
        kind switch
        {
            FBActType.Share => all.ShareBooty,
            FBActType.ThumbUp => all.DianZanBooty,
            FBActType.Invite => all.InviteBooty,
            _ => null,
        };

    /// <summary>Counts the deed, then its reward.</summary>
    static string Key(FBActType kind) => $"share {(int)kind}";

    static FBActStatus State(Role role, FBActType kind) => (FBActStatus)role.Counts.Ever(Key(kind));

    static void Tell(Player player) =>
        player.Push(
            new CSFbActData
            {
                ShareState = (byte)State(player.Role!, FBActType.Share),
                DianZanState = (byte)State(player.Role!, FBActType.ThumbUp),
            }
        );
}
