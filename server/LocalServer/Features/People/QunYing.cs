using BattleCore;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Cards of people: drawn over wine, bound to one another, or torn into scraps that buy others.</summary>
static class QunYing
{
    const int Rare = 5,
        SureAfter = 10;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_JIUSI);
        game.Entered += player => Tell(player, all: true);
        game.DayBegan += player => player.Push(Today(player));
        game.Changed += player => Tell(player, all: false);
        game.On<CSTakeCardDataReq, CSTakeCardDataRes>((player, _) => Today(player));
        Rule<CSTakeCardTakeReq, CSTakeCardTakeRes>(game, (player, role, q, reply) =>
        {
            var tables = player.Server.Tables;
            if (tables.Find<TakeCardConfig>(q.TakeCardType) is not { } wine || q.TakeCnt != 1 && q.TakeCnt != wine.MultyTakeCnt)
                return Refusal.NotAllowed;
            if (Pay(role, wine, (int)q.TakeCnt) is var refusal and not Refusal.None)
                return refusal;
            List<CSBootyAwardItem> awards = [];
            for (int i = 0; i < q.TakeCnt; i++)
                awards.Add(Meet(role, tables, wine));
            awards.Add(
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_CARDCHIP,
                    AwardItemCnt = role.Gain(PrivilegeType.PRIVILEGE_TAKE_CARD, wine.AddCardChipNum) * (int)q.TakeCnt,
                }
            );
            (reply.TakeCardType, reply.AwardList) = (q.TakeCardType, Rewards.Grant(player, awards));
            reply.TakeCardBaseData = State(role, wine);
            return Refusal.None;
        });
        Rule<CSCardActivateReq, CSCardActivateRes>(game, (player, role, q, reply) =>
        {
            reply.YuanfenId = q.YuanfenId;
            return Bind(player, role, q.YuanfenId);
        });
        Rule<CSCardActivateAllReq, CSCardActivateAllRes>(game, (player, role, q, _) =>
            q.YuanFenIDList.Take(q.Cnt).Distinct().Count(id => Bind(player, role, id) == Refusal.None) > 0
                ? Refusal.None
                : Refusal.NotAllowed
        );
        Rule<CSCardResolveReq, CSCardResolveRes>(game, (player, role, q, _) =>
        {
            if (
                q.ResolveCardData.CardData.FirstOrDefault() is not { CardNum: > 0 } torn
                || role.Cards.GetValueOrDefault(torn.CardId) < torn.CardNum
            )
                return Refusal.NotEnough;
            role.Cards[torn.CardId] -= torn.CardNum;
            role.Earn(CurrencyType.CURRENCY_CARDCHIP, (uint)(Row(player.Server.Tables, torn.CardId)!.ResolveGot * torn.CardNum));
            return Refusal.None;
        });
    }

    static void Rule<Q, R>(Game game, Func<Player, Role, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) =>
                FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_JIUSI) ? rule(player, role, q, reply) : Refusal.Locked
        );

    static CardConfig? Row(Tables tables, uint card) => tables.Find<CardConfig>(card);

    public static void Add(Role role, Tables tables, uint card, int count)
    {
        if (Row(tables, card) != null)
            role.Cards[card] = role.Cards.GetValueOrDefault(card) + count;
    }

    // ---- wine
    static string Drunk(TakeCardConfig wine) => $"wine {wine.TakeCardType}";

    static string Free(TakeCardConfig wine) => $"free wine {wine.TakeCardType}";

    static int FreeLeft(Role role, TakeCardConfig wine) => Math.Max(0, wine.MaxFreeNumDaily - (int)role.Counts.Today(Free(wine)));

    static uint NextFree(Role role, TakeCardConfig wine) =>
        role.FreeWine.TryGetValue(wine.TakeCardType, out uint last) ? last + wine.FreeTime : 1;

    static CSTakeCardBaseData State(Role role, TakeCardConfig wine) =>
        new()
        {
            TakeCardType = wine.TakeCardType,
            RemainFreeCount = (byte)FreeLeft(role, wine),
            GetTime = NextFree(role, wine),
            TodayTakeCardCnt = (uint)role.Counts.Today(Drunk(wine)),
        };

    static CSTakeCardDataRes Today(Player player) =>
        player.Role is { } role
            ? new() { TakeCardDataList = [.. player.Server.Tables.Rows<TakeCardConfig>().Select(wine => State(role, wine))] }
            : new();

    /// <summary>One bowl may be free; tickets pay before money does.</summary>
    static Refusal Pay(Role role, TakeCardConfig wine, int count)
    {
        if (count == 1 && FreeLeft(role, wine) > 0 && NextFree(role, wine) <= Clock.Now)
        {
            role.FreeWine[wine.TakeCardType] = Clock.Now;
            role.Counts.Add(Free(wine));
            return Refusal.None;
        }
        if (role.Counts.Today(Drunk(wine)) + count > wine.MaxNumDaily)
            return Refusal.NoneLeft;
        int tickets = Math.Min(count, role.Items.GetValueOrDefault(wine.CostItemID));
        if (!role.Pay((CurrencyType)wine.MoneyType, wine.MoneyValOnce * (count - tickets)))
            return Refusal.NotEnough;
        role.Add(wine.CostItemID, -tickets);
        role.Counts.Add(Drunk(wine), count);
        return Refusal.None;
    }

    /// <summary>Somebody rare comes with the tenth bowl of the old wine at the latest.</summary>
    static CSBootyAwardItem Meet(Role role, Tables tables, TakeCardConfig wine)
    {
        var guests = BootyCfgMgr.Instance.GetBootyConfigByBootyID((int)wine.AwardID[0])!;
        bool isOld = wine.TakeCardType == (byte)TakeCardType.TAKE_CARD_TYPE_HIGH;
        var guest = isOld
            ? Lot.Draw(
                guests,
                row => (uint)row.RandParam,
                row => Row(tables, (uint)row.ItemID)!.Quality >= Rare,
                SureAfter,
                role.Counts,
                "old wine"
            )
            : Lot.Draw(guests, row => (uint)row.RandParam);
        return new()
        {
            AwardItemType = guest.ItemType,
            AwardItemID = guest.ItemID,
            AwardItemCnt = 1,
        };
    }

    // ---- bonds
    static Refusal Bind(Player player, Role role, uint id)
    {
        var tables = player.Server.Tables;
        if (tables.Find<CardYuanfenConfig>(id) is not { } bond || role.OpenChapter < bond.ChapterID)
            return Refusal.Locked;
        if (bond.YuanFenNeedCardList.Any(need => need.CardID != 0 && role.Cards.GetValueOrDefault(need.CardID) < need.NeedCnt))
            return Refusal.NotEnough;
        return role.Bonds.Add(id) ? Refusal.None : Refusal.TakenAlready;
    }

    /// <summary>The sum of his bonds, which a ranking compares.</summary>
    public static ulong Score(Role role, Tables tables) =>
        role.Bonds.Count == 0 ? 0 : (ulong)role.Bonds.Sum(id => tables.Find<CardYuanfenConfig>(id)?.Score ?? 0);

    /// <summary>Each bond gives something, and a whole chapter of them gives more.</summary>
    public static IEnumerable<ResDef.ResAttrImpactData> Bonuses(Role role, Tables tables)
    {
        if (role.Bonds.Count == 0)
            return [];
        var bonds = tables.Rows<CardYuanfenConfig>();
        return bonds
            .Where(row => role.Bonds.Contains(row.YuanfenID))
            .SelectMany(row => row.YuanfenAttrList)
            .Concat(
                tables
                    .Rows<CardChapterConfig>()
                    .Where(chapter => bonds.Where(row => row.ChapterID == chapter.ChapterId).All(row => role.Bonds.Contains(row.YuanfenID)))
                    .SelectMany(chapter => chapter.ChapterAttrList)
            )
            .Where(attr => attr.DataType != 0);
    }

    // ---- as the client hears of it
    static void Tell(Player player, bool all)
    {
        var role = player.Role!;
        if (role.HasNews("cards", [.. role.Cards.SelectMany(card => (long[])[card.Key, card.Value])]) || all)
        {
            CSCardData[] cards =
            [
                .. role.Cards.Select(card => new CSCardData { CardId = card.Key, CardNum = (short)Math.Min(card.Value, short.MaxValue) }),
            ];
            player.Push(new CSNotifyCardBagCardData { SendTotal = 1, CardData = cards });
        }
        if (role.HasNews("bonds", role.Bonds.Count) || all)
            player.Push(new CSNotifyCardActivatedData { SendTotal = 1, YuanfenList = [.. role.Bonds] });
        uint scraps = role.Held(CurrencyType.CURRENCY_CARDCHIP);
        if (role.HasNews("card scraps", scraps) || all)
            player.Push(new CSNotifyCardChip { CardChipNum = (int)scraps });
    }
}
