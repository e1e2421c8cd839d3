using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>
/// A gift for the first payment of all, another once some more was paid,
/// and a royal one that is bought. Each comes once in the life of a role.
/// </summary>
static class FirstCharges
{
    const int RoyalGoods = (int)ACTIVITY_TYPE_LUXURY_FIRST_CHARGE;

    static readonly ActivityType[] s_gifts = [ACTIVITY_TYPE_FIRST_CHARGE, ACTIVITY_TYPE_SECOND_CHARGE];

    /// <param name="Sum">All that was ever paid.</param>
    /// <param name="Shows">What the player is seen with.</param>
    /// <param name="Worth">Beside the smallest sum that brings it.</param>
    sealed record Gift(ActivityType Activity, int Sum, uint Shows, string Title, string Line, string Worth, CSBootyAwardList Awards)
    {
        public string Key => $"gift of {Activity}";
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FIRST_CHARGE, FuncType.FUNC_TYPE_SECOND_CHARGE, FuncType.FUNC_TYPE_FIRST_CHARGE_GIFT);
        game.Open(ACTIVITY_TYPE_FIRST_CHARGE, ACTIVITY_TYPE_SECOND_CHARGE, ACTIVITY_TYPE_LUXURY_FIRST_CHARGE);
        game.Sales[RoyalGoods] = new(Sale.While(ACTIVITY_TYPE_LUXURY_FIRST_CHARGE));
        game.Entered += player =>
        {
            var (first, second, royal) = (
                Of(player, ACTIVITY_TYPE_FIRST_CHARGE),
                Of(player, ACTIVITY_TYPE_SECOND_CHARGE),
                Charges.OfKind(player.Server, RoyalGoods).First()
            );
            player.Push(
                new CSNotifyFirstChargeActCfg
                {
                    BootyList = first.Awards,
                    ShowItemID = first.Shows,
                    Title = first.Title,
                    MinTitle = first.Worth,
                    ShowText = first.Line,
                }
            );
            player.Push(
                new CSNotifySecondChargeActCfg
                {
                    BootyList = second.Awards,
                    RequiredRmb = (uint)second.Sum,
                    ShowItemID = second.Shows,
                    ChargeLevelTitle = second.Title,
                    MinTitle = second.Worth,
                    ShowText = second.Line,
                }
            );
            player.Push(
                new CSNotifyLuxuryFirstChargeActCfg
                {
                    BootyList = royal.BootyList,
                    GoodsID = royal.GoodsID,
                    Title = royal.Name,
                    MinTitle = $"{royal.DiscountRate}%",
                    ShowText = royal.Desc,
                }
            );
            // only a run that the role knows of can owe him something when it is over
            foreach (var type in s_gifts)
                if (player.RunOf(type) is { } run)
                    player.Role!.CountsIn(run);
            Tell(player);
        };
        foreach (var type in s_gifts)
            game.Owe(type, (player, _) =>
            {
                var gift = Of(player, type);
                return player.Role!.Charged >= gift.Sum && player.Role.Counts.Ever(gift.Key) == 0 ? Take(player, gift) : [];
            });
        game.Changed += player =>
        {
            if (player.Role!.HasNews("first top-ups", player.Role.LastCharge))
                Tell(player);
        };
        Claim<CSFirstChargeGiftAwardReq, CSFirstChargeGiftAwardRes>(game, ACTIVITY_TYPE_FIRST_CHARGE);
        Claim<CSSecondChargeGiftAwardReq, CSSecondChargeGiftAwardRes>(game, ACTIVITY_TYPE_SECOND_CHARGE);
    }

    static Gift Of(Player player, ActivityType type) =>
        player.Server.Authored.List<Gift>("FirstCharges").First(gift => gift.Activity == type);

    static void Claim<Q, R>(Game game, ActivityType type)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new() =>
        new Activity(game, type, Tell).On<Q, R>(
            (player, _, _, reply) =>
            {
                // kept for ever: the second gift asks for the first one when that has long ended
                var (role, gift) = (player.Role!, Of(player, type));
                if (role.Counts.Ever(gift.Key) > 0)
                    return Refusal.TakenAlready;
                if (role.Charged < gift.Sum)
                    return Refusal.NotAllowed;
                var given = Rewards.Grant(player, Take(player, gift));
                (reply.Awards.AwardItemCnt, reply.Awards.AwardItem) = (given.AwardItemCnt, given.AwardItem);
                return Refusal.None;
            }
        );

    static IEnumerable<CSBootyAwardItem> Take(Player player, Gift gift)
    {
        player.Role!.Counts.Add(gift.Key, Clock.Now);
        return gift.Awards.AwardItem;
    }

    static void Tell(Player player)
    {
        uint Taken(ActivityType type) => (uint)player.Role!.Counts.Ever(Of(player, type).Key);
        player.Push(
            new CSNotifyFirstChargeActData { AwardTime = Taken(ACTIVITY_TYPE_FIRST_CHARGE), LastChargeTime = player.Role!.LastCharge }
        );
        player.Push(
            new CSNotifySecondChargeActData { AwardTime = Taken(ACTIVITY_TYPE_SECOND_CHARGE), ChargeRmb = (uint)player.Role.Charged }
        );
    }
}
