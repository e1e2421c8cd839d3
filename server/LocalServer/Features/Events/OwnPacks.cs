using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Two stalls where a pack holds what the player wants: one takes money, the other diamonds.</summary>
static class OwnPacks
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_PERSONAL_DIY, FuncType.FUNC_TYPE_PERSONAL_DIAMOND_DIY);
        game.Open(ACTIVITY_TYPE_CUSTOM_BAG, ACTIVITY_TYPE_PERSON_DIAMOND_DIY);
        game.Entered += player =>
        {
            player.PushShared(() => DescribeBags(player.Server));
            player.PushShared(() => DescribeGems(player.Server));
            TellBags(player);
            TellGems(player);
        };
        game.Progressed += player =>
        {
            if (
                player.Role!.HasNews(
                    "own packs",
                    Bags(player.Server).Sum(bag => CountsIn(player, ACTIVITY_TYPE_CUSTOM_BAG) is { } counts ? bag.Bought(counts) : 0)
                )
            )
                TellBags(player);
        };

        game.Sales[(int)ACTIVITY_TYPE_CUSTOM_BAG] = new(
            (server, role, goods) =>
                CountsIn(server, role, ACTIVITY_TYPE_CUSTOM_BAG) is { } counts
                    ? Find(Bags(server), goods.GoodsID)?.May(counts) ?? Refusal.NothingSold
                    : Calendar.WhyClosed(role, server, ACTIVITY_TYPE_CUSTOM_BAG),
            (player, goods) => Find(Bags(player.Server), goods.GoodsID)!.Take(CountsIn(player, ACTIVITY_TYPE_CUSTOM_BAG))
        );
        game.On<CSCustomBagDataReq, CSCustomBagDataRes>((player, _) => BagsOf(player));
        var bags = new Activity(game, ACTIVITY_TYPE_CUSTOM_BAG, TellBags);
        bags.On<CSChangeCustomBagReq, CSChangeCustomBagRes>(
            (player, counts, q, reply) =>
            {
                reply.BagID = q.BagID;
                return Find(Bags(player.Server), q.BagID)?.Choose(counts, q.ItemBoxID, q.BootyID) ?? Refusal.Failed;
            }
        );
        bags.On<CSGetCustomBagFreeAwardReq, CSGetCustomBagFreeAwardRes>(
            (player, counts, q, reply) =>
            {
                if (Find(Bags(player.Server), q.BagID) is not { } bag || Charges.Find(player.Server, q.BagID) != null)
                    return Refusal.NotAllowed;
                if (bag.May(counts) is var refusal and not Refusal.None)
                    return refusal;
                reply.BootyAwardList = Rewards.Grant(player, bag.Take(counts));
                return Refusal.None;
            }
        );

        game.On<CSDiamondDiyDataReq, CSDiamondDiyDataRes>((player, _) => GemsOf(player));
        game.On<CSGetDiamondDiyCfgReq, CSNotifyDiamondDiyConfig>((player, _) => DescribeGems(player.Server));
        var gems = new Activity(game, ACTIVITY_TYPE_PERSON_DIAMOND_DIY, TellGems);
        gems.On<CSChangeDiamondDiyReq, CSChangeDiamondDiyRes>(
            (player, counts, q, reply) =>
            {
                reply.BagID = q.BagID;
                return Find(Gems(player.Server), q.BagID)?.Choose(counts, q.ItemBoxID, q.BootyID) ?? Refusal.Failed;
            }
        );
        gems.On<CSGetDiamondDiyAwardReq, CSGetDiamondDiyAwardRes>(
            (player, counts, q, reply) =>
            {
                if (Find(Gems(player.Server), q.BagID) is not { } bag)
                    return Refusal.NotAllowed;
                if (bag.May(counts) is var refusal and not Refusal.None)
                    return refusal;
                if (!player.Role!.Pay(CurrencyType.CURRENCY_DIAMOND, bag.Diamonds))
                    return Refusal.NotEnough;
                reply.BootyAwardList = Rewards.Grant(player, bag.Take(counts));
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<ChosenPack> Bags(Server server) => server.Authored.List<ChosenPack>("OwnPacks");

    static IReadOnlyList<ChosenPack> Gems(Server server) => server.Authored.List<ChosenPack>("OwnPackGems");

    static ChosenPack? Find(IReadOnlyList<ChosenPack> all, uint id) => all.FirstOrDefault(bag => bag.Id == id);

    static Tally? CountsIn(Player player, ActivityType activity) => CountsIn(player.Server, player.Role!, activity);

    static Tally? CountsIn(Server server, Role role, ActivityType activity) =>
        Calendar.RunOf(role, server, activity) is { } run ? role.CountsIn(run) : null;

    static CSNotifyCustomBagConfig DescribeBags(Server server)
    {
        var all = Bags(server);
        return new()
        {
            BagData =
            [
                .. all.Select(bag => new CSCustomBagDataEntry
                {
                    BagID = bag.Id,
                    GoodName = bag.Name,
                    Price = (uint)(Charges.Find(server, bag.Id)?.Price ?? 0),
                    LimitBuyCnt = (int)bag.Limit,
                    ItemBoxCnt = (uint)bag.Boxes.Length,
                    ItemBoxList =
                    [
                        .. bag.Numbers.Select(box => new CSItemBoxEntry
                        {
                            ItemBoxID = (uint)box,
                            ItemBoxType = (int)bag.TypeOf(box),
                            BootyData =
                            [
                                .. bag.Boxes[box - 1]
                                    .Select((awards, i) => new CSItemContentEntry { BootyID = (uint)i + 1, BootyList = awards }),
                            ],
                        }),
                    ],
                }),
            ],
        };
    }

    static CSNotifyDiamondDiyConfig DescribeGems(Server server)
    {
        var all = Gems(server);
        return new()
        {
            BagData =
            [
                .. all.Select(bag => new CSDiamondDiyDataEntry
                {
                    BagID = bag.Id,
                    GoodName = bag.Name,
                    CurrencyType = (uint)CurrencyType.CURRENCY_DIAMOND,
                    CurrencyCnt = bag.Diamonds,
                    LimitBuyCnt = (int)bag.Limit,
                    ItemBoxCnt = (uint)bag.Boxes.Length,
                    ItemBoxList =
                    [
                        .. bag.Numbers.Select(box => new CSDiamondItemBoxEntry
                        {
                            ItemBoxID = (uint)box,
                            ItemBoxType = (int)bag.TypeOf(box),
                            BootyData =
                            [
                                .. bag.Boxes[box - 1]
                                    .Select((awards, i) => new CSDiamondItemContentEntry { BootyID = (uint)i + 1, BootyList = awards }),
                            ],
                        }),
                    ],
                }),
            ],
        };
    }

    static CSCustomBagDataRes BagsOf(Player player)
    {
        if (player.Role == null || CountsIn(player, ACTIVITY_TYPE_CUSTOM_BAG) is not { } counts)
            return new();
        var all = Bags(player.Server);
        return new()
        {
            BuyBagData =
            [
                .. all.Select(bag =>
                {
                    CSCustomBagBootyEntry[] chosen =
                    [
                        .. bag
                            .Numbers.Where(bag.IsOpen)
                            .Select(box => new CSCustomBagBootyEntry
                            {
                                ItemBoxID = (uint)box,
                                ItemBoxType = (uint)ItemBoxType.Chosen,
                                ItemID = (uint)bag.Chosen(box, counts),
                            }),
                    ];
                    return new CSBuyDataEntry
                    {
                        BagID = bag.Id,
                        BuyCnt = bag.Bought(counts),
                        OptBoxData = chosen,
                    };
                }),
            ],
        };
    }

    static CSDiamondDiyDataRes GemsOf(Player player)
    {
        if (player.Role == null || CountsIn(player, ACTIVITY_TYPE_PERSON_DIAMOND_DIY) is not { } counts)
            return new();
        var all = Gems(player.Server);
        return new()
        {
            BuyBagData =
            [
                .. all.Select(bag =>
                {
                    CSDiamondDiyBootyEntry[] chosen =
                    [
                        .. bag
                            .Numbers.Where(bag.IsOpen)
                            .Select(box => new CSDiamondDiyBootyEntry
                            {
                                ItemBoxID = (uint)box,
                                ItemBoxType = (uint)ItemBoxType.Chosen,
                                ItemID = (uint)bag.Chosen(box, counts),
                            }),
                    ];
                    return new CSBuyDiamondDiyDataEntry
                    {
                        BagID = bag.Id,
                        BuyCnt = bag.Bought(counts),
                        LimitBuyCnt = (int)bag.Limit,
                        OptBoxData = chosen,
                    };
                }),
            ],
        };
    }

    static void TellBags(Player player) => player.Push(BagsOf(player));

    static void TellGems(Player player) => player.Push(GemsOf(player));
}
