using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The first days: one gift after the other for whoever stays a while. Each day begins anew.</summary>
static class OnlineTimeGift
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_NEWBIE_ONLINE_ACT;
    const string Taken = "online gifts";

    sealed record Gift(uint DangWei, uint Minutes, CSBootyAwardList Awards)
    {
        public long Seconds => Minutes * 60;
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_NEWBIE_ONLINE_ACT);
        game.Open(Type);
        game.OweDay(Rest);
        game.Entered += player =>
        {
            if (player.RunOf(Type) == null)
                return;
            var gifts = Gifts(player);
            player.Push(
                new CSNotifyNewbieOnlineActCfg
                {
                    CfgList =
                    [
                        .. gifts.Select(gift => new CSNewbieOnlineActCfgEntry { DangWei = gift.DangWei, BootyAwardList = gift.Awards }),
                    ],
                }
            );
            player.Push(State(player));
        };
        game.On<CSNewbieOnlineActDataReq, CSNewbieOnlineActDataRes>((player, _) => player.Role != null ? State(player) : new());
        new Activity(game, Type, player => player.Push(State(player))).On<CSNewbieOnlineActRecvReq, CSNewbieOnlineActRecvRes>(
            (player, counts, q, reply) =>
            {
                var gifts = Gifts(player);
                int at = gifts.ToList().FindIndex(gift => gift.DangWei == q.DangWei);
                if (at < 0 || at > counts.Today(Taken) || gifts[at].Seconds > player.SecondsHere())
                    return Refusal.NotAllowed;
                if (at < counts.Today(Taken))
                    return Refusal.TakenAlready;
                counts.Add(Taken);
                reply.BootyAwardList = Rewards.Grant(player, gifts[at].Awards.AwardItem);
                return Refusal.None;
            }
        );
    }

    static IEnumerable<Claim> Rest(Player player, int day)
    {
        var role = player.Role!;
        if (!FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_NEWBIE_ONLINE_ACT) || !Calendar.RanOn(day, role, player.Server, Type))
            return [];
        long here = player.SecondsOn(day),
            taken = role.Runs.GetValueOrDefault((int)Type)?.On(day, Taken) ?? 0;
        return Gifts(player)
            .Skip((int)taken)
            .Select(gift => new Claim($"online gift {gift.DangWei}", gift.Seconds <= here, gift.Awards.AwardItem));
    }

    static IReadOnlyList<Gift> Gifts(Player player) => player.Server.Authored.List<Gift>("OnlineTimeGifts");

    static CSNewbieOnlineActDataRes State(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return new();
        long here = player.SecondsHere();
        var gifts = Gifts(player);
        return new()
        {
            UnLockCnt = (uint)gifts.Count(gift => gift.Seconds <= here),
            RecvCnt = (uint)player.Role!.CountsIn(run).Today(Taken),
            Countdown = gifts.FirstOrDefault(gift => gift.Seconds > here) is { } next ? (uint)(next.Seconds - here) : 0,
        };
    }
}
