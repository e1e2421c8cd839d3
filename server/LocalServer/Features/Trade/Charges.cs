using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Goods for money: the check before a purchase, its order, its payment and the delivery. No store belongs to this world,
/// so only developers get past the check; vouchers work for everybody.
/// </summary>
static class Charges
{
    const int Diamonds = 1, ValuePack = 4, LuxurySignIn = 28, BraveOrder = 83, FairPack = 49, WeekendPack = 95;
    const string Currency = "CNY";

    /// <summary>Counted without what a first purchase gives on top.</summary>
    public const string ChargedDiamonds = "charged diamonds";
    /// <summary>All that was paid, vouchers at their worth.</summary>
    public const string ChargedMoney = "charged money";

    public static void Register(Router router)
    {
        router.Open(ActivityType.ACTIVITY_TYPE_COUPON, ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO);
        router.On<CSQueryGoodsInfoReq, CSQueryGoodsInfoRes>((player, _) =>
        {
            // what only money buys is on no shelf where nobody can pay it
            List<CSGoodsInfoEntry> goods = [.. Goods(player.Server).Where(goods => goods.Coupon > 0 || goods.Price == 0 || player.Server.Options.Developer)];
            return new() { GoodsCount = (uint)goods.Count, GoodsList = goods };
        });
        router.Entered += player =>
        {
            Tell(player);
            uint[] packs = [.. OfKind(player.Server, ValuePack).Select(pack => pack.GoodsID)];
            player.Push(new CSNotifyChaoZhiLiBaoActCfg { GoodCnt = (uint)packs.Length, GoodIDList = [.. packs] });
        };
        router.Rule<CSChargeCheckReq, CSChargeCheckRes>((player, role, q, reply) =>
        {
            reply.GoodId = q.GoodId;
            return player.Server.Options.Developer ? Check(player.Server, role, q.GoodId) : Refusal.NothingSold;
        });
        router.Rule<CSUseCouponBuyGoodsReq, CSUseCouponBuyGoodsRes>((player, role, q, reply) =>
        {
            if (Check(player.Server, role, q.GoodsID) is var refusal and not Refusal.None) return refusal;
            var goods = Find(player.Server, q.GoodsID)!;
            uint coupon = (uint)player.Server.Tables.Param(FuncIdDef.CouponItemID);
            if (goods.Coupon <= 0) return Refusal.NotAllowed;
            if (!role.Pay(coupon, goods.Coupon)) return Refusal.NotEnough;
            (reply.CostCoupon, reply.LeftCoupon) = (goods.Coupon, role.Items.GetValueOrDefault(coupon));
            Count(role, goods.Price);    // a voucher is worth its price, or most offers would be for nobody
            Deliver(player, goods);
            return Refusal.None;
        });
        // what costs nothing needs no store
        router.Rule<CSXianJieActGiftAwardReq, CSXianJieActGiftAwardRes>((player, role, q, _) =>
        {
            if (Check(player.Server, role, q.GiftID) is var refusal and not Refusal.None) return refusal;
            var goods = Find(player.Server, q.GiftID)!;
            if (goods.Price != 0) return Refusal.NotAllowed;
            Deliver(player, goods);
            return Refusal.None;
        });
    }

    /// <summary>What one activity sells.</summary>
    public static IEnumerable<CSGoodsInfoEntry> OfKind(Server server, int kind) => Goods(server).Where(goods => goods.GoodType == kind);
    /// <summary>As often as its limit counts.</summary>
    public static long Bought(Role role, CSGoodsInfoEntry goods) => goods.DailyLimitNum != 0 ? role.Counts.Today(Key(goods)) : role.Counts.Ever(Key(goods));

    public static bool Has(Role role, uint goods) => role.Counts.Ever(Key(goods)) > 0;

    static IReadOnlyList<CSGoodsInfoEntry> Goods(Server server) => server.Authored.List<CSGoodsInfoEntry>("Goods");
    public static CSGoodsInfoEntry? Find(Server server, uint id) => Goods(server).FirstOrDefault(goods => goods.GoodsID == id);
    static string Key(CSGoodsInfoEntry goods) => Key(goods.GoodsID);
    static string Key(uint goods) => $"goods {goods}";

    static Refusal Check(Server server, Role role, uint id)
    {
        if (Find(server, id) is not { } goods) return Refusal.NotAllowed;
        if (role.OpenChapter < goods.ChapterLimit) return Refusal.Locked;
        if (goods.GoodType == BraveOrder && !BraveRoad.Runs(role, server) || goods.GoodType == FairPack && !ImmortalFair.Runs(role, server)
            || goods.GoodType == ValuePack && Calendar.RunOf(role, server, ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO) == null) return Refusal.NotRunning;
        if (goods.GoodType == WeekendPack) return WeekendPacks.Check(server, role, id);
        if (server.Router.Sales.TryGetValue(id, out var sale) && sale.May(role, server) is var no and not Refusal.None) return no;
        bool sold = goods.DailyLimitNum != 0 && role.Counts.Today(Key(goods)) >= goods.DailyLimitNum || goods.HisLimitNum != 0 && role.Counts.Ever(Key(goods)) >= goods.HisLimitNum;
        return sold || goods.GoodType == LuxurySignIn && role.LuxurySignIn.IsBought || PrivilegeCards.IsSettled(server, role, id) ? Refusal.NoneLeft : Refusal.None;
    }

    // ---- what the order service and the store do

    /// <summary>The price comes from here, whatever the client believes.</summary>
    public static object Open(Server server, uint uin, uint goodsId)
    {
        if (server.Accounts.RoleOf(uin) is not { } role) return new { ret = (int)Refusal.NotAllowed };
        var refusal = Refusal.NothingSold;
        if (server.Options.Developer)
            lock (server.Router.PlayerOf(server, uin).Lock) refusal = Check(server, role, goodsId);
        return refusal != Refusal.None ? new { ret = (int)refusal } : new { ret = 0, OrderID = server.Orders.Open(uin, goodsId, Find(server, goodsId)!.Price).Id, goodid = goodsId };
    }

    /// <summary>A payment as a store would report it.</summary>
    public static object Pay(Server server, string orderId, int amount)
    {
        if (!server.Options.Developer || server.Orders.Close(orderId, amount) is not { } order) return new { ret = (int)Refusal.NotAllowed };
        var player = server.Router.PlayerOf(server, order.Uin);
        lock (player.Lock)
        {
            // paid is paid, even if the role has left meanwhile
            bool away = player.Role == null;
            player.Role ??= server.Accounts.RoleOf(order.Uin);
            var goods = Find(server, order.GoodsId)!;
            Count(player.Role!, order.Price);
            Deliver(player, goods);
            player.PushChanges();
            player.Push(new CSNotifyChargeSucc { GoodID = goods.GoodsID, OrderID = order.Id, Money = order.Price, GoodName = goods.Name, CurrencyType = Currency });
            if (away) player.Role = null;
        }
        return new { ret = 0 };
    }

    static void Count(Role role, int price)
    {
        role.Charged += price;
        role.Counts.Add(ChargedMoney, price);
    }

    static void Deliver(Player player, CSGoodsInfoEntry goods)
    {
        var role = player.Role!;
        bool first = role.Counts.Ever(Key(goods)) == 0;
        role.Counts.Add(Key(goods));
        List<CSBootyAwardItem> awards = [.. goods.BootyList.AwardItem];
        if (goods.GoodType == Diamonds) role.Counts.Add(ChargedDiamonds, goods.Param1);
        if (goods.GoodType == Diamonds) awards.Add(new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, AwardItemCnt = goods.Param1 + (first ? goods.Param2 : 0) });
        if (goods.GoodType == WeekendPack) awards.AddRange(WeekendPacks.Take(player.Server, role, goods.GoodsID));
        var given = Rewards.Grant(player, awards);
        if (goods.GoodType == LuxurySignIn)
        {
            role.LuxurySignIn.IsBought = true;
            SignIn.TellLuxury(player);
        }
        if (goods.GoodType == BraveOrder) role.BraveOrderAt = Clock.Now;
        if (player.Server.Router.Sales.TryGetValue(goods.GoodsID, out var sale)) sale.Sold(player);
        Tell(player);
        player.Push(new CSNotifyChargeBooty { BootyList = given });
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        List<CSChargeDataEntry> bought = [.. Goods(player.Server).Where(goods => role.Counts.Ever(Key(goods)) > 0).Select(goods => new CSChargeDataEntry
        {
            GoodID = (int)goods.GoodsID, GoodType = goods.GoodType, BuyNum = (int)role.Counts.Ever(Key(goods)), TodayBuyNum = (int)role.Counts.Today(Key(goods)),
        })];
        player.Push(new CSChargeDataRes { Rmb = role.Charged, DataNum = (short)bought.Count, ChargeData = bought });
    }
}
