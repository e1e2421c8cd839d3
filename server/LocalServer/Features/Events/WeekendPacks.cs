using LocalServer.Network;
using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Packs of the weekend. Of some of their boxes the player says beforehand what shall be in them.</summary>
static class WeekendPacks
{
    const int Closed = 0, Open = 1;
    const uint Free = 0, Paid = 1;

    /// <param name="Boxes">What each may hold; an option's number is its place.</param>
    sealed record Pack(uint Id, string Name, uint Limit, CSBootyAwardList[][] Boxes);

    public static void Register(Router router)
    {
        router.Open(ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT);
        router.Entered += player =>
        {
            player.Push(Describe(player.Server));
            Tell(player);
        };
        router.Changed += player =>
        {
            if (CountsOf(player.Server, player.Role!) is { } counts && player.Role!.HasNews("weekend packs", (All(player.Server).Sum(pack => counts.Ever(Key(pack))), false))) Tell(player);
        };
        router.Sales[(int)ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT] = new((server, role, goods) => Check(server, role, goods.GoodsID), (player, goods) => Take(player.Server, player.Role!, goods.GoodsID));
        var activity = new Activity(router, ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT, Tell);
        activity.On<CSWeekendCommodityFillReq, CSWeekendCommodityFillRes>((player, counts, q, _) =>
        {
            if (Find(player.Server, q.CommodityID) is not { } pack || q.ItemBoxID < 1 || q.ItemBoxID > pack.Boxes.Length) return Refusal.Failed;
            int options = pack.Boxes[q.ItemBoxID - 1].Length;
            if (options == 1 || q.ItemID < 1 || q.ItemID > options) return Refusal.NotAllowed;
            counts.Of[Key(pack, (int)q.ItemBoxID)] = q.ItemID;
            return Refusal.None;
        });
        activity.On<CSWeekendCommodityBuyReq, CSWeekendCommodityBuyRes>((player, _, q, _) =>
        {
            if (Charges.Find(player.Server, q.CommodityID) != null) return Refusal.NotAllowed;
            if (Check(player.Server, player.Role!, q.CommodityID) is var refusal and not Refusal.None) return refusal;
            player.Push(new CSDeliverWeekendCommodityRes { BootyAwardList = Rewards.Grant(player, Take(player.Server, player.Role!, q.CommodityID)) });
            return Refusal.None;
        });
    }

    static IReadOnlyList<Pack> All(Server server) => server.Authored.List<Pack>("WeekendPacks");
    static Pack? Find(Server server, uint id) => All(server).FirstOrDefault(pack => pack.Id == id);
    static string Key(Pack pack) => $"pack {pack.Id}";
    static string Key(Pack pack, int box) => $"pack {pack.Id} box {box}";
    static Tally? CountsOf(Server server, Role role) => Calendar.RunOf(role, server, ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT) is { } run ? role.CountsIn(run) : null;

    /// <summary>0: nothing was chosen yet.</summary>
    static int Chosen(Pack pack, int box, Tally? counts) => pack.Boxes[box - 1].Length == 1 ? 1 : (int)(counts?.Ever(Key(pack, box)) ?? 0);
    static IEnumerable<int> Boxes(Pack pack) => Enumerable.Range(1, pack.Boxes.Length);

    static Refusal Check(Server server, Role role, uint id)
    {
        if (Find(server, id) is not { } pack) return Refusal.NothingSold;
        if (CountsOf(server, role) is not { } counts) return Refusal.NotRunning;
        if (counts.Ever(Key(pack)) >= pack.Limit) return Refusal.NoneLeft;
        return Boxes(pack).All(box => Chosen(pack, box, counts) > 0) ? Refusal.None : Refusal.NotAllowed;
    }

    /// <summary>What is in it now. Whoever paid too late to have chosen gets the first of each.</summary>
    static CSBootyAwardItem[] Take(Server server, Role role, uint id)
    {
        var (pack, counts) = (Find(server, id)!, CountsOf(server, role));
        counts?.Add(Key(pack));
        return [.. Boxes(pack).SelectMany(box => pack.Boxes[box - 1][Math.Max(1, Chosen(pack, box, counts)) - 1].AwardItem)];
    }

    static CSNotifyWeekendCommodityConfig Describe(Server server) => new()
    {
        CommodityCnt = (uint)All(server).Count, CommodityData = [.. All(server).Select(pack => new CSWeekendCommodityDataEntry
        {
            CommodityID = pack.Id, CommodityName = pack.Name, LimitBuyCnt = pack.Limit, CommodityType = Charges.Find(server, pack.Id) == null ? Free : Paid, Price = (uint)(Charges.Find(server, pack.Id)?.Price ?? 0),
            ItemBoxCnt = (uint)pack.Boxes.Length, ItemBoxList = [.. pack.Boxes.Select((options, i) => new CSWeekendItemBoxEntry
            {
                ItemBoxID = (uint)i + 1, ItemBoxType = options.Length == 1 ? Closed : Open,
                BootyCnt = options.Length, BootyData = [.. options.Select((awards, j) => new CSWeekendItemContentEntry { BootyID = (uint)j + 1, BootyList = awards })],
            })],
        })],
    };

    static void Tell(Player player)
    {
        if (player.Role is not { } role || CountsOf(player.Server, role) is not { } counts) return;
        var all = All(player.Server);
        player.Push(new CSNotifyWeekendGiftData
        {
            BuyCnt = (uint)all.Count, BuyData = [.. all.Select(pack =>
            {
                var boxes = Boxes(pack).ToLookup(box => pack.Boxes[box - 1].Length == 1, box => new CSWeekendBagBootyEntry { ItemBoxID = (uint)box, ItemID = (uint)Chosen(pack, box, counts) });
                return new CSWeekendCommodityEntry
                {
                    CommodityID = pack.Id, BuyCnt = (int)counts.Ever(Key(pack)),
                    FixBoxCnt = boxes[true].Count(), FixBoxData = [.. boxes[true]], OptBoxCnt = boxes[false].Count(), OptBoxData = [.. boxes[false]],
                };
            })],
        });
    }
}
