using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Goods for money: the check before a purchase, its order, its payment and the delivery. No store belongs to this world,
/// so only developers get past the check; vouchers work for everybody.
/// </summary>
static class Charges
{
    const int Diamonds = (int)GoodsKind.Diamonds,
        ValuePack = (int)GoodsKind.ValueGift;
    const string Currency = "CNY";

    /// <summary>Counted without what a first purchase gives on top.</summary>
    public const string ChargedDiamonds = "charged diamonds";

    /// <summary>All that was paid, vouchers at their worth.</summary>
    public const string ChargedMoney = "charged money";

    /// <summary>How often something of exactly this price was bought.</summary>
    public static string PaidAtOnce(int price) => $"paid {price} at once";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_COUPON);
        game.Open(ActivityType.ACTIVITY_TYPE_COUPON, ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO);
        game.Sales[ValuePack] = new(Sale.While(ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO));
        game.Sales[Diamonds] = new(
            Sold: (player, goods) =>
            {
                var counts = player.Role!.Counts;
                counts.Add(ChargedDiamonds, goods.Param1);
                bool first = counts.Ever(Key(goods)) == 1;
                return
                [
                    new()
                    {
                        AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND,
                        AwardItemCnt = goods.Param1 + (first ? goods.Param2 : 0),
                    },
                ];
            }
        );
        game.On<CSQueryGoodsInfoReq, CSQueryGoodsInfoRes>(
            (player, _) =>
            {
                // what only money buys is on no shelf where nobody can pay it
                List<CSGoodsInfoEntry> goods =
                [
                    .. Goods(player.Server).Where(goods => goods.Coupon > 0 || goods.Price == 0 || player.Server.Options.Developer),
                ];
                return new() { GoodsList = goods };
            }
        );
        game.Entered += player =>
        {
            Tell(player);
            uint[] packs = [.. OfKind(player.Server, ValuePack).Select(pack => pack.GoodsID)];
            player.Push(new CSNotifyChaoZhiLiBaoActCfg { GoodIDList = packs });
        };
        game.Rule<CSChargeCheckReq, CSChargeCheckRes>(
            (player, role, q, reply) =>
            {
                reply.GoodId = q.GoodId;
                return player.Server.Options.Developer ? Check(player.Server, role, q.GoodId) : Refusal.NothingSold;
            }
        );
        game.Rule<CSUseCouponBuyGoodsReq, CSUseCouponBuyGoodsRes>(
            (player, role, q, reply) =>
            {
                if (Check(player.Server, role, q.GoodsID) is var refusal and not Refusal.None)
                    return refusal;
                var goods = Find(player.Server, q.GoodsID)!;
                uint coupon = (uint)player.Server.Tables.Param(FuncIdDef.CouponItemID);
                if (goods.Coupon <= 0)
                    return Refusal.NotAllowed;
                if (!role.Pay(coupon, goods.Coupon))
                    return Refusal.NotEnough;
                (reply.CostCoupon, reply.LeftCoupon) = (goods.Coupon, role.Items.GetValueOrDefault(coupon));
                Count(role, goods.Price); // a voucher is worth its price, or most offers would be for nobody
                Deliver(player, goods);
                return Refusal.None;
            }
        );
        // what costs nothing needs no store
        game.Rule<CSXianJieActGiftAwardReq, CSXianJieActGiftAwardRes>(
            (player, role, q, _) =>
            {
                if (Check(player.Server, role, q.GiftID) is var refusal and not Refusal.None)
                    return refusal;
                var goods = Find(player.Server, q.GiftID)!;
                if (goods.Price != 0)
                    return Refusal.NotAllowed;
                Deliver(player, goods);
                return Refusal.None;
            }
        );
    }

    /// <summary>What one activity sells.</summary>
    public static IEnumerable<CSGoodsInfoEntry> OfKind(Server server, int kind) => Goods(server).Where(goods => goods.GoodType == kind);

    /// <summary>In the whole life of a role.</summary>
    public static long Times(Role role, uint goods) => role.Counts.Ever(Key(goods));

    /// <summary>As often as its limit counts.</summary>
    public static long Bought(Role role, CSGoodsInfoEntry goods) =>
        goods.DailyLimitNum != 0 ? role.Counts.Today(Key(goods)) : role.Counts.Ever(Key(goods));

    public static bool Has(Role role, uint goods) => Times(role, goods) > 0;

    static IReadOnlyList<CSGoodsInfoEntry> Goods(Server server) => server.Authored.List<CSGoodsInfoEntry>("Goods");

    public static CSGoodsInfoEntry? Find(Server server, uint id) => Goods(server).FirstOrDefault(goods => goods.GoodsID == id);

    static string Key(CSGoodsInfoEntry goods) => Key(goods.GoodsID);

    static string Key(uint goods) => $"goods {goods}";

    static Refusal Check(Server server, Role role, uint id)
    {
        if (Find(server, id) is not { } goods)
            return Refusal.NotAllowed;
        if (role.OpenChapter < goods.ChapterLimit)
            return Refusal.Locked;
        if (server.Game.Sales.GetValueOrDefault(goods.GoodType)?.May?.Invoke(server, role, goods) is { } refusal and not Refusal.None)
            return refusal;
        return
            goods.DailyLimitNum != 0 && role.Counts.Today(Key(goods)) >= goods.DailyLimitNum
            || goods.HisLimitNum != 0 && role.Counts.Ever(Key(goods)) >= goods.HisLimitNum
            ? Refusal.NoneLeft
            : Refusal.None;
    }

    // ---- what the order service and the store do

    /// <summary>The price comes from here, whatever the client believes.</summary>
    public static object Open(Server server, uint uin, uint goodsId)
    {
        if (server.Accounts.RoleOf(uin) is not { } role)
            return new { ret = (int)Refusal.NotAllowed };
        var refusal = Refusal.NothingSold;
        if (server.Options.Developer)
            lock (server.Sessions.Of(uin).Lock)
                refusal = Check(server, role, goodsId);
        return refusal != Refusal.None
            ? new { ret = (int)refusal }
            : new
            {
                ret = 0,
                OrderID = server.Orders.Open(uin, goodsId, Find(server, goodsId)!.Price).Id,
                goodid = goodsId,
            };
    }

    /// <summary>A payment as a store would report it.</summary>
    public static object Pay(Server server, string orderId, int amount)
    {
        if (!server.Options.Developer || server.Orders.Close(orderId, amount) is not { } order)
            return new { ret = (int)Refusal.NotAllowed };
        var player = server.Sessions.Of(order.Uin);
        Task<bool>? kept;
        lock (player.Lock)
        {
            using var outbox = Outbox.Open(player);
            // paid is paid, even if the role has left meanwhile
            bool away = player.Role == null;
            player.Role ??= server.Accounts.RoleOf(order.Uin);
            Leftovers.Send(player); // what follows begins his new day
            var goods = Find(server, order.GoodsId)!;
            Count(player.Role!, order.Price);
            Deliver(player, goods);
            player.PushChanges();
            player.Push(
                new CSNotifyChargeSucc
                {
                    GoodID = goods.GoodsID,
                    OrderID = order.Id,
                    Money = order.Price,
                    GoodName = goods.Name,
                    CurrencyType = Currency,
                }
            );
            if (away)
                player.Role = null;
            kept = outbox.Close(isPromise: true);
        }
        if (kept?.Result != false)
            return new { ret = 0 };
        lock (player.Lock)
            player.Undo(player.Role != null);
        server.Orders.Reopen(order);
        return new { ret = (int)Refusal.NotKept };
    }

    static void Count(Role role, int price)
    {
        role.Charged += price;
        role.LastCharge = Clock.Now;
        role.Counts.Add(ChargedMoney, price);
        role.Counts.Add(PaidAtOnce(price));
    }

    static void Deliver(Player player, CSGoodsInfoEntry goods)
    {
        var role = player.Role!;
        role.Counts.Add(Key(goods));
        var more = player.Server.Game.Sales.GetValueOrDefault(goods.GoodType)?.Sold?.Invoke(player, goods) ?? [];
        var given = Rewards.Grant(player, [.. goods.BootyList.AwardItem, .. more]);
        Tell(player);
        player.Push(new CSNotifyChargeBooty { BootyList = given });
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        List<CSChargeDataEntry> bought =
        [
            .. Goods(player.Server)
                .Where(goods => role.Counts.Ever(Key(goods)) > 0)
                .Select(goods => new CSChargeDataEntry
                {
                    GoodID = (int)goods.GoodsID,
                    GoodType = goods.GoodType,
                    BuyNum = (int)role.Counts.Ever(Key(goods)),
                    TodayBuyNum = (int)role.Counts.Today(Key(goods)),
                }),
        ];
        player.Push(new CSChargeDataRes { Rmb = role.Charged, ChargeData = bought });
    }
}
