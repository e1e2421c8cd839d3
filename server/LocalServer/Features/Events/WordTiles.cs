using LocalServer.Network;
using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>A feast's phrase: each chapter won brings one of its words, and words are exchanged for gifts.</summary>
static class WordTiles
{
    const string Before = "before", Found = "found";
    const uint First = 240091;
    const int Words = 4;

    /// <param name="Words">Each with how many of it.</param>
    sealed record Prize(uint Id, uint Times, uint[][] Words, CSBootyAwardList Awards);

    public static void Register(Router router)
    {
        router.Open(ACTIVITY_TYPE_FESTIVAL_EXCHANGE);
        router.Entered += player =>
        {
            Find(player);
            Tell(player);
        };
        router.Changed += Find;
        new Activity(router, ACTIVITY_TYPE_FESTIVAL_EXCHANGE, Tell).On<CSFestivalExchangeExchangeReq, CSFestivalExchangeExchangeRes>((player, counts, q, reply) =>
        {
            reply.DangWei = (int)q.DangWei;
            if (All(player).FirstOrDefault(prize => prize.Id == q.DangWei) is not { } prize) return Refusal.NothingSold;
            if (counts.Ever(Key(prize)) >= prize.Times) return Refusal.NoneLeft;
            var role = player.Role!;
            if (!prize.Words.All(word => role.Has(word[0], word[1]))) return Refusal.NotEnough;
            foreach (uint[] word in prize.Words) role.Pay(word[0], word[1]);
            counts.Add(Key(prize));
            reply.BootyAwardList = Rewards.Grant(player, prize.Awards.AwardItem);
            return Refusal.None;
        }, lingers: true);
    }

    static IReadOnlyList<Prize> All(Player player) => player.Server.Authored.List<Prize>("WordPrizes");
    static string Key(Prize prize) => $"prize {prize.Id}";

    static void Find(Player player)
    {
        if (player.Role is not { } role || Calendar.RunOf(role, player.Server, ACTIVITY_TYPE_FESTIVAL_EXCHANGE) is not { } run) return;
        var counts = role.CountsIn(run);
        int news = (int)(counts.Grown(Before, role.Done(Deed.Victory, 0)) - counts.Ever(Found));
        if (news <= 0) return;
        counts.Add(Found, news);
        for (int i = 0; i < news; i++) role.Add(First + (uint)Random.Shared.Next(Words), 1);
        player.PushChanges();
    }

    static void Tell(Player player)
    {
        if (player.Role is not { } role || Calendar.RunOf(role, player.Server, ACTIVITY_TYPE_FESTIVAL_EXCHANGE, lingers: true) is not { } run) return;
        var (all, counts) = (All(player), role.CountsIn(run));
        player.Push(new CSNotifyFestivalExchangeCfg
        {
            ConfigCnt = all.Count, ConfigList = [.. all.Select(prize => new CSFestivalExchangeCfgEntry
            {
                DangWei = prize.Id, ExchangeCnt = prize.Times, BootyAwardList = prize.Awards,
                ConsumeCnt = (uint)prize.Words.Length, ConsumeList = [.. prize.Words.Select(word => new CSFestivalExchangeConsumeEntry { ItemID = word[0], ItemCnt = word[1] })],
            })],
        });
        player.Push(new CSNotifyFestivalExchangeData { GiftCnt = all.Count, GiftList = [.. all.Select(prize => new CSFestivalExchangeDataEntry { DangWei = prize.Id, ExchangeCnt = (uint)counts.Ever(Key(prize)) })] });
    }
}
