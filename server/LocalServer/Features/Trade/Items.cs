using System.Globalization;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Goods: joining, using and taking apart. The bag takes all that comes: no place in it is sold.</summary>
static class Items
{
    public static void Register(Game game)
    {
        game.Rule<CSItemComposeReq, CSItemComposeRes>(Compose);
        game.Rule<CSMultiItemComposeReq, CSMultiItemComposeRes>(ComposeMany);
        game.Rule<CSItemUseReq, CSItemUseRes>(Use);
        game.Rule<CSItemDecomposeReq, CSItemDecomposeRes>(Decompose);
        game.On<CSClickBoxItemReq, CSClickBoxItemRes>((player, q) => Chances(player.Server.Tables, q.ItemID));
        game.On<CSItemDetailReq, CSItemDetailRes>((player, q) => Detail(player, q));
        game.Entered += player =>
        {
            foreach (var part in RoleBlocks.RestOfBag(player.Role!))
                player.Push(part);
        };
    }

    static GoodsConfig? RowOf(Tables tables, uint item) => tables.Find<GoodsConfig>(item);

    // ---- joining
    static ItemComposeConfig? Recipe(Tables tables, uint item) =>
        RowOf(tables, item)?.CanCompose == 1
            ? tables.Rows<ItemComposeConfig>().FirstOrDefault(row => row.SrcItemID == item && row.SrcItemCount > 0)
            : null;

    static Refusal Compose(Player player, Role role, CSItemComposeReq q, CSItemComposeRes reply)
    {
        reply.ComposeType = q.ComposeType;
        if (q.ComposeType == (uint)ItemComposeType.ITEM_COMPOSE_TYPE_SPLIT)
            return Open(player, role, q.ItemID, q.ItemCnt, reply.BootyList);
        if (Recipe(player.Server.Tables, q.ItemID) is not { } row || q.ItemCnt < 1)
            return Refusal.NotAllowed;
        if (!role.Pay(q.ItemID, row.SrcItemCount * (long)q.ItemCnt))
            return Refusal.NotEnough;
        role.Add(row.DstItemID, reply.SuccCnt = q.ItemCnt);
        return Refusal.None;
    }

    static Refusal ComposeMany(Player player, Role role, CSMultiItemComposeReq q, CSMultiItemComposeRes reply)
    {
        var tables = player.Server.Tables;
        var books = q.ItemTypeList.Take((int)q.ItemTypeCnt).Where(entry => Horse.BooksFor(tables, entry.ItemID) > 0).ToList();
        if (books.Count > 0)
            return MergeBooks(tables, role, books, reply);
        var wanted = q
            .ItemTypeList.Take((int)q.ItemTypeCnt)
            .Select(entry => (entry.ItemCnt, Row: Recipe(tables, entry.ItemID)))
            .Select(entry => (ItemCnt: entry.ItemCnt / (int)Math.Max(1, entry.Row?.SrcItemCount ?? 1), entry.Row)) // pieces that go in
            .ToList();
        if (wanted.Count == 0 || wanted.Exists(entry => entry.Row == null || entry.ItemCnt < 1))
            return Refusal.NotAllowed;
        if (
            wanted
                .GroupBy(entry => entry.Row!.SrcItemID)
                .Any(kind => !role.Has(kind.Key, kind.Sum(entry => entry.Row!.SrcItemCount * (long)entry.ItemCnt)))
        )
            return Refusal.NotEnough;
        List<CSBootyAwardItem> made = [];
        foreach (var (count, row) in wanted)
        {
            role.Add(row!.SrcItemID, -(int)row.SrcItemCount * count);
            role.Add(row.DstItemID, count);
            made.Add(
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)row.DstItemID,
                    AwardItemCnt = count,
                }
            );
        }
        reply.DstAwardList = Rewards.List(made);
        return Refusal.None;
    }

    /// <summary>Each merge has its own luck. Those that are paid for stay, also when the money ends.</summary>
    static Refusal MergeBooks(Tables tables, Role role, List<CSMultiItemComposeEntry> books, CSMultiItemComposeRes reply)
    {
        List<CSBootyAwardItem> made = [];
        var refusal = Refusal.NotAllowed;
        foreach (var entry in books)
        {
            int needs = Horse.BooksFor(tables, entry.ItemID);
            for (int times = (int)Math.Min(entry.ItemCnt, role.Items.GetValueOrDefault(entry.ItemID)) / needs; times > 0; times--)
            {
                var one = new CSHorseSkillComposeRes();
                refusal = Horse.Compose(tables, role, [.. Enumerable.Repeat(entry.ItemID, needs)], one);
                if (refusal != Refusal.None)
                    break;
                made.Add(
                    new()
                    {
                        AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                        AwardItemID = (int)one.ItemID,
                        AwardItemCnt = 1,
                    }
                );
            }
        }
        reply.DstAwardList = Rewards.List(Rewards.Join(made));
        return made.Count > 0 ? Refusal.None : refusal;
    }

    // ---- using
    static Refusal Use(Player player, Role role, CSItemUseReq q, CSItemUseRes reply)
    {
        (reply.ItemGID, reply.ItemID, reply.ItemNum) = (q.ItemGID, q.ItemID, q.ItemNum);
        return Open(
            player,
            role,
            q.ItemID != 0 ? q.ItemID : q.ItemGID,
            (int)Math.Min(q.ItemNum, int.MaxValue),
            reply.BootyAwardList,
            q.ParamCnt > 0 ? q.Param[0] : 0
        );
    }

    /// <summary>A box gives one thing each time: by chance, or the one that the player has chosen.</summary>
    static Refusal Open(Player player, Role role, uint item, int count, CSBootyAwardList gain, int chosen = 0)
    {
        var tables = player.Server.Tables;
        if (RowOf(tables, item) is not { } row || count < 1 || role.Level < row.UseLevel)
            return Refusal.NotAllowed;
        var func = (GoodsFuncType)row.Func.FuncValue;
        int target = row.Func.ArrFuncParam.FirstOrDefault();
        // whoever knows what it teaches gets something else for it
        List<CSBootyAwardItem> second = Rewards.Of(row.Func.ArrFuncParam.ElementAtOrDefault(1));
        List<CSBootyAwardItem> holds = func switch
        {
            GoodsFuncType.GOODS_FUNCTYPE_WUXUE when role.Arts.ContainsKey((uint)target) => second,
            GoodsFuncType.GOODS_FUNCTYPE_FABAO when role.Treasures.ContainsKey((uint)target) => second,
            GoodsFuncType.GOODS_FUNCTYPE_SPIRIT_SKILL when role.SpiritSkills.ContainsKey((uint)target) => second,
            GoodsFuncType.GOODS_FUNCTYPE_SPIRIT_SKILL =>
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_SPIRIT_SKILL,
                    AwardItemID = target,
                    AwardItemCnt = 1,
                },
            ],
            GoodsFuncType.GOODS_FUNCTYPE_FASHION_CLIP_COMPOUND => second,
            GoodsFuncType.GOODS_FUNCTYPE_BOOTY or GoodsFuncType.GOODS_FUNCTYPE_ITEM_PACKAGE => Rewards.Of(target),
            GoodsFuncType.GOODS_FUNCTYPE_HUNT_EXP =>
            [
                new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_HUNT_EXP, AwardItemCnt = target },
            ],
            _ => [],
        };
        if (holds.Count == 0)
            return Refusal.NotAllowed;
        bool byChance = func == GoodsFuncType.GOODS_FUNCTYPE_BOOTY;
        if (
            func == GoodsFuncType.GOODS_FUNCTYPE_ITEM_PACKAGE
            && (holds = holds.FindAll(one => chosen != 0 && one.AwardItemID == chosen)).Count != 1
        )
            return Refusal.NotAllowed;
        long pieces = func == GoodsFuncType.GOODS_FUNCTYPE_FASHION_CLIP_COMPOUND ? Math.Max(1, target) : 1;
        if (!role.Pay(item, count * pieces))
            return Refusal.NotEnough;
        var all = Enumerable.Range(0, count).SelectMany(_ => byChance ? [holds[Random.Shared.Next(holds.Count)]] : holds);
        var sums = Rewards.Join(SpiritSkills.Arrive(role, tables, all));
        Rewards.Give(role, tables, sums);
        (gain.AwardItemCnt, gain.AwardItem) = (sums.Count, sums);
        return Refusal.None;
    }

    static CSClickBoxItemRes Chances(Tables tables, uint item)
    {
        var holds = RowOf(tables, item) is { Func.FuncValue: (byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY } row
            ? Rewards.Of(row.Func.ArrFuncParam.FirstOrDefault())
            : [];
        // what lies in it several times comes more often
        CSItemShowRateEntry[] rates =
        [
            .. holds
                .GroupBy(one => (one.AwardItemType, one.AwardItemID, one.AwardItemCnt))
                .Select(same => new CSItemShowRateEntry
                {
                    BootyType = (uint)same.Key.AwardItemType,
                    BootyID = (uint)same.Key.AwardItemID,
                    ShowRate = (100.0 * same.Count() / holds.Count).ToString("0.##", CultureInfo.InvariantCulture) + "%",
                }),
        ];
        return new() { ItemID = item, ItemShowRateList = rates };
    }

    // ---- taking apart
    static Refusal Decompose(Player player, Role role, CSItemDecomposeReq q, CSItemDecomposeRes reply)
    {
        var tables = player.Server.Tables;
        if (RowOf(tables, (uint)q.ItemGID) is not { DecomposeMoneyType: not 0 } row || q.StackCnt < 1)
            return Refusal.NotAllowed;
        if (!role.Pay(row.ItemID, q.StackCnt))
            return Refusal.NotEnough;
        reply.BootyList = Rewards.Money(role, tables, ((CurrencyType)row.DecomposeMoneyType, row.DecomposeMoneyCnt * (uint)q.StackCnt));
        player.Push(new CSBootyNotifyRes { BootyList = reply.BootyList });
        return Refusal.None;
    }

    // ---- looking
    /// <summary>A piece that its owner has shown to others.</summary>
    static CSItemDetailRes Detail(Player player, CSItemDetailReq q) =>
        player.Server.Accounts.Seen(q.RoleID) is { } owner && RoleBlocks.ItemOf(owner, q.ItemGID) is { StackCnt: > 0 } item
            ? new() { ItemDetail = item }
            : new() { Result = Is(Refusal.Gone) };
}
