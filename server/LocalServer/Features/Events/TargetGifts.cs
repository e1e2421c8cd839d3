using System.Runtime.CompilerServices;
using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>Whoever reaches a goal, or fails at one, is offered a gift for a day or two. Each is bought once.</summary>
static class TargetGifts
{
    const int Goods = (int)GoodsKind.TargetGift;
    const long Missed = 1;

    /// <summary>Seconds between two gifts after a defeat.</summary>
    const uint ConsolesAfter = 3 * Clock.DaySeconds;

    static readonly Dictionary<TargetGiftType, FuncType> s_functions = new()
    {
        [TargetGiftType.TARGET_GIFT_TYPE_ROLE_LEVEL] = FUNC_TYPE_TARGETGIFT_LEVEL,
        [TargetGiftType.TARGET_GIFT_TYPE_CHAPTER] = FUNC_TYPE_TARGETGIFT_CHAPTER,
        [TargetGiftType.TARGET_GIFT_TYPE_LOSE_CHAPTER] = FUNC_TYPE_TARGETGIFT_LOSE_CHAPTER,
        [TargetGiftType.TARGET_GIFT_TYPE_NEWBIE_FASHION] = FUNC_TYPE_TARGETGIFT_FASHION,
        [TargetGiftType.TARGET_GIFT_TYPE_GROWTH] = FUNC_TYPE_TARGETGIFT_GROWTH,
        [TargetGiftType.TARGET_GIFT_TYPE_RANK] = FUNC_TYPE_TARGETGIFT_RANK,
    };

    /// <param name="At">A level, a chapter, or a part of the ladder; of who has failed: how often before he is offered anything.</param>
    sealed record Gift(TargetGiftType Type, uint At, uint GoodsId, uint Hours)
    {
        public bool Repeats => Type == TargetGiftType.TARGET_GIFT_TYPE_LOSE_CHAPTER;
        string Reached => $"target {GoodsId}";
        string Bought => $"target bought {GoodsId}";

        public long ReachedAt(Role role) => role.Counts.When(Reached, Clock.Now);

        public long BoughtAt(Role role)
        {
            long time = role.Counts.When(Bought, Clock.Now);
            return time >= ReachedAt(role) ? time : 0;
        }

        public bool IsOffered(Role role) => ReachedAt(role) > Missed && BoughtAt(role) == 0 && Clock.Now < ReachedAt(role) + Hours * 3600;

        public void Reach(Role role, long time) => role.Counts.Of[Reached] = time;

        public void Buy(Role role) => role.Counts.Of[Bought] = Clock.Now;

        public bool IsDue(Role role, Tables tables) =>
            (ReachedAt(role) == 0 || Repeats && Clock.Now >= ReachedAt(role) + ConsolesAfter)
            && Type switch
            {
                TargetGiftType.TARGET_GIFT_TYPE_CHAPTER => Story.IsPassed(role, tables, (int)At, 1),
                TargetGiftType.TARGET_GIFT_TYPE_LOSE_CHAPTER => role.Result is { IsFinished: false, Difficulty: 1 } lost
                    && lost.Chapter == role.OpenChapter
                    && role.RecordOf(lost.Chapter) is { Wins: 0 } record
                    && record.Battles >= At,
                TargetGiftType.TARGET_GIFT_TYPE_GROWTH => role.Mount.Level >= At,
                TargetGiftType.TARGET_GIFT_TYPE_RANK => role.Ladder.Best >= At,
                _ => role.Level >= At,
            };
    }

    public static void Register(Game game)
    {
        game.Open([.. s_functions.Values]);
        game.Sales[Goods] = new(
            (server, role, goods) => Of(server, goods.GoodsID) is { } gift && gift.IsOffered(role) ? Refusal.None : Refusal.NotRunning,
            (player, goods) =>
            {
                Of(player.Server, goods.GoodsID)!.Buy(player.Role!);
                Tell(player, atLogin: false);
                return [];
            }
        );
        game.Entered += player =>
        {
            Look(player);
            Tell(player, atLogin: true);
        };
        // the result of a lost fight is no change of the role's own: it is looked at once the answer is out
        game.Answered += player =>
        {
            if (
                player.Role is not { } role
                || !role.HasNews(
                    "targets",
                    role.Level,
                    role.OpenChapter,
                    role.Mount.Level,
                    role.Ladder.Best,
                    RuntimeHelpers.GetHashCode(role.Result)
                )
                || !Look(player)
            )
                return;
            player.Save();
            Tell(player, atLogin: false);
        };
    }

    static IReadOnlyList<Gift> All(Server server) => server.Authored.List<Gift>("TargetGifts");

    static Gift? Of(Server server, uint goods) => All(server).FirstOrDefault(gift => gift.GoodsId == goods);

    /// <summary>Of several that are reached at once only the last is offered. False: nothing is new.</summary>
    static bool Look(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        bool news = false;
        Gift? last = null;
        foreach (var gift in All(server))
        {
            if (!gift.IsDue(role, server.Tables) || !FuncOpen.IsOpen(role, server, s_functions[gift.Type]))
                continue;
            if (last?.Type == gift.Type)
                last.Reach(role, Missed);
            gift.Reach(role, Clock.Now);
            (last, news) = (gift, true);
        }
        return news;
    }

    static void Tell(Player player, bool atLogin)
    {
        var role = player.Role!;
        CSTargetGiftEntry[] offers =
        [
            .. All(player.Server)
                .Where(gift => gift.IsOffered(role))
                .Select(gift =>
                {
                    var goods = Charges.Find(player.Server, gift.GoodsId)!;
                    return new CSTargetGiftEntry
                    {
                        Type = (uint)gift.Type,
                        TargetParam = gift.Repeats ? (uint)role.OpenChapter : gift.At,
                        GoodID = gift.GoodsId,
                        ReachTime = (uint)gift.ReachedAt(role),
                        DelayTime = (int)gift.Hours * 3600,
                        ExistTime = (uint)(Clock.Now - gift.ReachedAt(role)),
                        Name = goods.Name,
                        BootyList = goods.BootyList,
                        DiscountRate = goods.DiscountRate,
                    };
                }),
        ];
        player.Push(new CSNotifyTargetGiftData { IsLogIn = (byte)(atLogin ? 1 : 0), TargetGiftList = offers });
    }
}
