using LocalServer.Players;
using static net.WeekendCommodityType;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Packs of the weekend. Of some of their boxes the player says beforehand what shall be in them.</summary>
static class WeekendShop
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WEEKEND_GIFT);
        game.Open(ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT);
        game.Entered += player =>
        {
            player.PushShared(() => Describe(player.Server));
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (
                CountsOf(player.Server, player.Role!) is { } counts
                && player.Role!.HasNews("weekend packs", All(player.Server).Sum(pack => pack.Bought(counts)))
            )
                Tell(player);
        };
        game.Sales[(int)ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT] = new(
            (server, role, goods) =>
                CountsOf(server, role) is { } counts
                    ? Find(server, goods.GoodsID)?.May(counts) ?? Refusal.NothingSold
                    : Calendar.WhyClosed(role, server, ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT),
            (player, goods) => Find(player.Server, goods.GoodsID)!.Take(CountsOf(player.Server, player.Role!))
        );
        var activity = new Activity(game, ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT, Tell);
        activity.On<CSWeekendCommodityFillReq, CSWeekendCommodityFillRes>(
            (player, counts, q, _) => Find(player.Server, q.CommodityID)?.Choose(counts, q.ItemBoxID, q.ItemID) ?? Refusal.Failed
        );
        activity.On<CSWeekendCommodityBuyReq, CSWeekendCommodityBuyRes>(
            (player, counts, q, _) =>
            {
                if (Find(player.Server, q.CommodityID) is not { } pack || Charges.Find(player.Server, q.CommodityID) != null)
                    return Refusal.NotAllowed;
                if (pack.May(counts) is var refusal and not Refusal.None)
                    return refusal;
                player.Push(new CSDeliverWeekendCommodityRes { BootyAwardList = Rewards.Grant(player, pack.Take(counts)) });
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<ChosenPack> All(Server server) => server.Authored.List<ChosenPack>("WeekendShop");

    static ChosenPack? Find(Server server, uint id) => All(server).FirstOrDefault(pack => pack.Id == id);

    static Tally? CountsOf(Server server, Role role) =>
        Calendar.RunOf(role, server, ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT) is { } run ? role.CountsIn(run) : null;

    static CSNotifyWeekendCommodityConfig Describe(Server server) =>
        new()
        {
            CommodityData =
            [
                .. All(server)
                    .Select(pack => new CSWeekendCommodityDataEntry
                    {
                        CommodityID = pack.Id,
                        CommodityName = pack.Name,
                        LimitBuyCnt = pack.Limit,
                        CommodityType = (uint)(Charges.Find(server, pack.Id) == null ? Free : Paid),
                        Price = (uint)(Charges.Find(server, pack.Id)?.Price ?? 0),
                        ItemBoxCnt = (uint)pack.Boxes.Length,
                        ItemBoxList =
                        [
                            .. pack.Numbers.Select(box => new CSWeekendItemBoxEntry
                            {
                                ItemBoxID = (uint)box,
                                ItemBoxType = (int)pack.TypeOf(box),
                                BootyData =
                                [
                                    .. pack.Boxes[box - 1]
                                        .Select((awards, j) => new CSWeekendItemContentEntry { BootyID = (uint)j + 1, BootyList = awards }),
                                ],
                            }),
                        ],
                    }),
            ],
        };

    static void Tell(Player player)
    {
        if (player.Role is not { } role || CountsOf(player.Server, role) is not { } counts)
            return;
        var all = All(player.Server);
        player.Push(
            new CSNotifyWeekendGiftData
            {
                BuyData =
                [
                    .. all.Select(pack =>
                    {
                        var boxes = pack.Numbers.ToLookup(pack.IsOpen, box => new CSWeekendBagBootyEntry
                        {
                            ItemBoxID = (uint)box,
                            ItemID = (uint)pack.Chosen(box, counts),
                        });
                        return new CSWeekendCommodityEntry
                        {
                            CommodityID = pack.Id,
                            BuyCnt = pack.Bought(counts),
                            FixBoxData = [.. boxes[false]],
                            OptBoxData = [.. boxes[true]],
                        };
                    }),
                ],
            }
        );
    }
}
