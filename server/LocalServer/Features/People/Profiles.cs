using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What a player says of himself, and codes that the operator has given away.</summary>
static class Profiles
{
    const int LongestSign = 25;

    /// <summary>Each role may use a code once.</summary>
    sealed class GiftCode
    {
        public string Code = "";
        public CSBootyAwardList Awards = new();
    }

    public static void Register(Game game)
    {
        game.Open(ActivityType.ACTIVITY_TYPE_CHANNEL_GIFT);
        game.Rule<CSSetPersonalSignReq, CSSetPersonalSignRes>(
            (_, role, q, _) =>
            {
                if (Chat.Clean(q.Sign) is not { Length: > 0 and <= LongestSign } line)
                    return Refusal.NotSayable;
                role.Sign = line;
                return Refusal.None;
            },
            player => player.PushChanges()
        );
        game.Rule<CSGetChannelGiftReq, CSGetChannelGiftRes>(
            (player, role, q, reply) =>
            {
                if (
                    player
                        .Server.Authored.List<GiftCode>("GiftCodes")
                        .FirstOrDefault(gift => gift.Code.Equals(q.Seq, StringComparison.OrdinalIgnoreCase))
                    is not { } gift
                )
                    return Refusal.UnknownCode;
                if (role.Counts.Ever("code " + gift.Code) > 0)
                    return Refusal.TakenAlready;
                role.Counts.Add("code " + gift.Code);
                reply.BootyAwardList = Rewards.Grant(player, gift.Awards.AwardItem);
                return Refusal.None;
            }
        );
    }
}
