using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>A feast's phrase: each chapter won brings one of its words, and words are exchanged for gifts.</summary>
static class CollectWords
{
    const string Before = "before",
        Found = "found";
    const int Words = 4;

    /// <param name="Activity">The feast to which it belongs.</param>
    /// <param name="Words">Each with how many of it.</param>
    sealed record Prize(ActivityType Activity, uint Id, uint Times, uint[][] Words, CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        Add<CSFestivalExchangeExchangeReq, CSFestivalExchangeExchangeRes>(
            game,
            ACTIVITY_TYPE_FESTIVAL_EXCHANGE,
            q => q.DangWei,
            (reply, prize) => reply.DangWei = (int)prize,
            (player, all, used) =>
            {
                player.Push(
                    new CSNotifyFestivalExchangeCfg
                    {
                        Name = "lantern-night",
                        ConfigList =
                        [
                            .. all.Select(prize => new CSFestivalExchangeCfgEntry
                            {
                                DangWei = prize.Id,
                                ExchangeCnt = prize.Times,
                                BootyAwardList = prize.Awards,
                                ConsumeList =
                                [
                                    .. prize.Words.Select(word => new CSFestivalExchangeConsumeEntry
                                    {
                                        ItemID = word[0],
                                        ItemCnt = word[1],
                                    }),
                                ],
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyFestivalExchangeData
                    {
                        GiftList =
                        [
                            .. all.Select(prize => new CSFestivalExchangeDataEntry { DangWei = prize.Id, ExchangeCnt = used(prize) }),
                        ],
                    }
                );
            }
        );
        Add<CSXinChunJiziExchangeReq, CSXinChunJiziExchangeRes>(
            game,
            ACTIVITY_TYPE_XINCHUN_JIZI,
            q => q.DangWei,
            (reply, prize) => reply.DangWei = (int)prize,
            (player, all, used) =>
            {
                player.Push(
                    new CSNotifyXinChunJiziCfg
                    {
                        ConfigList =
                        [
                            .. all.Select(prize => new CSXinChunJiziCfgEntry
                            {
                                DangWei = prize.Id,
                                ExchangeCnt = prize.Times,
                                BootyAwardList = prize.Awards,
                                ConsumeList =
                                [
                                    .. prize.Words.Select(word => new CSXinChunJiziConsumeEntry { ItemID = word[0], ItemCnt = word[1] }),
                                ],
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyXinChunJiziData
                    {
                        GiftList = [.. all.Select(prize => new CSXinChunJiziDataEntry { DangWei = prize.Id, ExchangeCnt = used(prize) })],
                    }
                );
            }
        );
        Add<CSFestivalJiziExchangeReq, CSFestivalJiziExchangeRes>(
            game,
            ACTIVITY_TYPE_FESTIVAL_JIZI,
            q => q.DangWei,
            (reply, prize) => reply.DangWei = (int)prize,
            (player, all, used) =>
            {
                player.Push(
                    new CSNotifyFestivalJiziCfg
                    {
                        ConfigList =
                        [
                            .. all.Select(prize => new CSFestivalJiziCfgEntry
                            {
                                DangWei = prize.Id,
                                ExchangeCnt = prize.Times,
                                BootyAwardList = prize.Awards,
                                ConsumeList =
                                [
                                    .. prize.Words.Select(word => new CSFestivalJiziConsumeEntry { ItemID = word[0], ItemCnt = word[1] }),
                                ],
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyFestivalJiziData
                    {
                        GiftList = [.. all.Select(prize => new CSFestivalJiziDataEntry { DangWei = prize.Id, ExchangeCnt = used(prize) })],
                    }
                );
            },
            q => q.ExchangeCnt
        );
    }

    /// <param name="push">Tells the prizes, and how often each was taken.</param>
    /// <param name="many">How often at once, where it can be said.</param>
    static void Add<Q, R>(
        Game game,
        ActivityType type,
        Func<Q, uint> asked,
        Action<R, uint> answer,
        Action<Player, IReadOnlyList<Prize>, Func<Prize, uint>> push,
        Func<Q, uint>? many = null
    )
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        static string Key(Prize prize) => $"prize {prize.Id}";
        void Tell(Player player)
        {
            if (player.Role is not { } role || player.ShownRunOf(type) is not { } run)
                return;
            var counts = role.CountsIn(run);
            push(player, All(player, type), prize => (uint)counts.Ever(Key(prize)));
        }
        game.Open(type);
        game.Entered += player =>
        {
            Find(player, type);
            Tell(player);
        };
        game.Changed += player => Find(player, type);
        new Activity(game, type, Tell).On<Q, R>(
            (player, counts, q, reply) =>
            {
                answer(reply, asked(q));
                if (All(player, type).FirstOrDefault(prize => prize.Id == asked(q)) is not { } prize)
                    return Refusal.NothingSold;
                uint times = many?.Invoke(q) ?? 1;
                if (times == 0)
                    return Refusal.NotAllowed;
                if (counts.Ever(Key(prize)) + times > prize.Times)
                    return Refusal.NoneLeft;
                var role = player.Role!;
                if (!prize.Words.All(word => role.Has(word[0], word[1] * times)))
                    return Refusal.NotEnough;
                foreach (uint[] word in prize.Words)
                    role.Pay(word[0], word[1] * times);
                counts.Add(Key(prize), times);
                reply.Fill(
                    Rewards.Grant(player, Rewards.Join(Enumerable.Repeat(prize.Awards.AwardItem, (int)times).SelectMany(awards => awards)))
                );
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<Prize> All(Player player, ActivityType type) =>
        [.. player.Server.Authored.List<Prize>("CollectWords").Where(prize => prize.Activity == type)];

    static void Find(Player player, ActivityType type)
    {
        if (player.Role is not { } role || player.RunOf(type) is not { } run)
            return;
        var counts = role.CountsIn(run);
        int news = (int)(counts.Grown(Before, role.Done(Deed.Victory, 0)) - counts.Ever(Found));
        if (news <= 0)
            return;
        counts.Add(Found, news);
        uint first = 240001 + 10 * (uint)type; // things of an event are numbered by it
        for (int i = 0; i < news; i++)
            role.Add(first + (uint)Random.Shared.Next(Words), 1);
        player.PushChanges();
    }
}
