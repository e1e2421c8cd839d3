using LocalServer.Players;
using static ResDef.CurrencyType;

namespace LocalServer.Features;

/// <summary>Nine things lie round an orb. Each search finds another one, never the same twice, and costs more than the last.</summary>
static class MysticalTreasure
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_JIANGHU_ACT;
    const uint Dust = 240481,
        PointsPerMoney = 1,
        PointsPerDust = 6;
    const string Found = "found",
        Paid = "points for money",
        Before = "charged before";

    sealed record Search(uint Diamonds, uint Dust);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_JIANGHU_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.RunOf(Type) is not { } run)
                return;
            Earn(player.Role!, player.Role!.CountsIn(run));
            var (prizes, searches) = (Prizes(player), Searches(player));
            player.Push(
                new CSNotifyJiangHuActCfg
                {
                    CellList =
                    [
                        .. prizes.Select(prize => new CSJiangHuActCellEntry
                        {
                            CellID = prize.Id,
                            BootyAwardList = prize.Awards,
                            ShowRate = Draws.Chance(prize, prizes),
                        }),
                    ],
                    ConsumeList =
                    [
                        .. searches.Select(
                            (search, i) =>
                                new CSJiangHuActConsumeEntry
                                {
                                    FindCnt = (uint)i + 1,
                                    MoneyType = (uint)CURRENCY_DIAMOND,
                                    MoneyCnt = search.Diamonds,
                                    ItemID = Dust,
                                    ItemCnt = search.Dust,
                                }
                        ),
                    ],
                    RmbToScore = PointsPerMoney,
                    ScoreToCompass = PointsPerDust,
                    TreasureCompass = Dust,
                }
            );
            Tell(player);
        };
        game.Changed += player =>
        {
            if (player.RunOf(Type) is not { } run || player.Role is not { } role)
                return;
            if (Earn(role, role.CountsIn(run)))
                player.Save();
            if (role.HasNews("orb", role.Held(CURRENCY_TREASURE_SCORE)))
                Tell(player);
        };
        new Activity(game, Type, Tell).On<CSJiangHuActFindReq, CSJiangHuActFindRes>(
            (player, counts, _, reply) =>
            {
                var role = player.Role!;
                int done = (int)counts.Ever(Found);
                var left = Prizes(player).Where(prize => counts.Ever(Key(prize)) == 0).ToList();
                if (left.Count == 0 || done >= Searches(player).Count)
                    return Refusal.NoneLeft;
                var search = Searches(player)[done];
                if (role.Items.GetValueOrDefault(Dust) < search.Dust || !role.Pay(CURRENCY_DIAMOND, search.Diamonds))
                    return Refusal.NotEnough;
                role.Add(Dust, -(int)search.Dust);
                var prize = Lot.Draw(left, one => one.Weight);
                counts.Add(Found);
                counts.Of[Key(prize)] = done + 1;
                reply.BootyAwardList = Rewards.Grant(player, prize.Awards.AwardItem);
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("MysticalTreasurePrizes");

    static IReadOnlyList<Search> Searches(Player player) => player.Server.Authored.List<Search>("MysticalTreasureSearches");

    /// <summary>It remembers with which search it was found.</summary>
    static string Key(Prize prize) => $"found {prize.Id}";

    /// <summary>Whatever was paid since the orb came brings points, a voucher like its worth.</summary>
    static bool Earn(Role role, Tally counts)
    {
        long news = counts.Grown(Before, role.Counts.Ever(Charges.ChargedMoney)) - counts.Ever(Paid);
        if (news <= 0)
            return false;
        counts.Add(Paid, news);
        role.Earn(CURRENCY_TREASURE_SCORE, (uint)(news * PointsPerMoney));
        return true;
    }

    static void Tell(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        CSJiangHuActBootyEntry[] found =
        [
            .. Prizes(player)
                .Where(prize => counts.Ever(Key(prize)) > 0)
                .OrderBy(prize => counts.Ever(Key(prize)))
                .Select(prize => new CSJiangHuActBootyEntry { CellID = prize.Id }),
        ];
        player.Push(new CSNotifyJiangHuActData { TreasureScore = role.Held(CURRENCY_TREASURE_SCORE), BootyList = found });
    }
}
