using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Ten things lie on islands. Each search finds one of those left and costs more than the last.</summary>
static class IslandGifts
{
    const int Price = 151;
    const string Draws = "draws";

    sealed record Cell(uint Id, uint Grade, uint Weight, CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        game.Open(ACTIVITY_TYPE_ISLAND_GIFT);
        game.Entered += player =>
        {
            var all = All(player);
            player.Push(
                new CSNotifyIslandGiftCfg
                {
                    LadderPriceID = Price,
                    CellCfgList =
                    [
                        .. all.Select(cell => new CSIslandGiftCellCfgEntry
                        {
                            CellID = cell.Id,
                            DangWei = cell.Grade,
                            BootyList = cell.Awards,
                        }),
                    ],
                }
            );
            Tell(player);
        };
        new Activity(game, ACTIVITY_TYPE_ISLAND_GIFT, Tell).On<CSIslandGiftDrawReq, CSIslandGiftDrawRes>(
            (player, counts, _, reply) =>
            {
                List<Cell> left = [.. All(player).Where(cell => counts.Ever(Key(cell)) == 0)];
                if (left.Count == 0)
                    return Refusal.NoneLeft;
                if (!Prices.Pay(player.Role!, Prices.Step(player.Server.Tables, Price, counts.Ever(Draws) + 1)))
                    return Refusal.NotEnough;
                var found = Lot.Draw(left, cell => cell.Weight);
                counts.Add(Draws);
                counts.Add(Key(found));
                (reply.HitCellID, reply.BootyAwardList) = (found.Id, Rewards.Grant(player, found.Awards.AwardItem));
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Cell> All(Player player) => player.Server.Authored.List<Cell>("IslandCells");

    static string Key(Cell cell) => $"cell {cell.Id}";

    static void Tell(Player player)
    {
        if (player.Role is not { } role || player.RunOf(ACTIVITY_TYPE_ISLAND_GIFT) is not { } run)
            return;
        var counts = role.CountsIn(run);
        CSIslandGiftCellAwardEntry[] found =
        [
            .. All(player).Where(cell => counts.Ever(Key(cell)) > 0).Select(cell => new CSIslandGiftCellAwardEntry { CellID = cell.Id }),
        ];
        player.Push(new CSNotifyIslandGiftData { TotalDrawCnt = (uint)counts.Ever(Draws), AwardList = found });
    }
}
