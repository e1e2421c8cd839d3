using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Things for diamonds that come back after a few days. Who has
/// not fetched them when the stall is gone finds them in a letter.
/// </summary>
static class FreeBuys
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_FREE_BUY;
    const uint Letter = 5329;

    /// <param name="Booty">What comes back, as a letter holds it.</param>
    sealed record Offer(int Id, string Name, string Line, uint Price, uint Days, int Booty, CSBootyAwardList Awards)
    {
        /// <summary>When it was bought, and which purchase was paid back.</summary>
        public long BoughtAt(Role role) => role.Counts.When($"free buy {Id}", Clock.Now);

        public bool IsPaidBack(Role role) => BoughtAt(role) <= role.Counts.When($"free buy back {Id}", Clock.Now);

        public bool IsDue(Role role) => BoughtAt(role) > 0 && !IsPaidBack(role) && Clock.Now >= BoughtAt(role) + Days * Clock.DaySeconds;

        public void Buy(Role role) => role.Counts.Of[$"free buy {Id}"] = Clock.Now;

        public void PayBack(Role role) => role.Counts.Of[$"free buy back {Id}"] = BoughtAt(role);
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FREE_BUY);
        game.Open(Type);
        game.Entered += player =>
        {
            var all = Offers(player);
            if (player.ShownRunOf(Type) is not { } run)
            {
                foreach (var offer in all.Where(offer => offer.IsDue(player.Role!)))
                {
                    offer.PayBack(player.Role!);
                    Mail.Send(player, Letter, offer.Booty);
                }
                return;
            }
            player.Push(new CSNotifyFreeBuyActCfg { EndTime = run.EndTime, AwardList = [.. all.Select(offer => Describe(player, offer))] });
            Tell(player);
        };
        new Activity(game, Type, Tell).On<CSFreeBuyActBuyReq, CSFreeBuyActBuyRes>(
            (player, _, q, reply) =>
            {
                var role = player.Role!;
                if (Find(player, q.AwardItemID) is not { } offer)
                    return Refusal.Failed;
                if (IsBought(player, offer))
                    return Refusal.NoneLeft;
                if (!role.Pay(CurrencyType.CURRENCY_DIAMOND, offer.Price))
                    return Refusal.NotEnough;
                offer.Buy(role);
                reply.BootyList = Rewards.Grant(player, offer.Awards.AwardItem);
                return Refusal.None;
            }
        );
        // a refund is due also after the end of the activity
        game.Rule<CSFreeBuyActReturnAwardReq, CSFreeBuyActReturnAwardRes>(
            (player, role, q, _) =>
            {
                if (Find(player, q.AwardItemID) is not { } offer || offer.BoughtAt(role) == 0)
                    return Refusal.NotAllowed;
                if (offer.IsPaidBack(role))
                    return Refusal.TakenAlready;
                if (!offer.IsDue(role))
                    return Refusal.NotAllowed;
                offer.PayBack(role);
                player.Push(new CSNotifyChargeBooty { BootyList = Rewards.Grant(player, Rewards.Of(offer.Booty)) });
                return Refusal.None;
            },
            Tell
        );
    }

    static IReadOnlyList<Offer> Offers(Player player) => player.Server.Authored.List<Offer>("FreeBuys");

    static Offer? Find(Player player, int id) => Offers(player).FirstOrDefault(offer => offer.Id == id);

    /// <summary>Once while the stall stands, and never again before the price has come back.</summary>
    static bool IsBought(Player player, Offer offer) =>
        offer.BoughtAt(player.Role!) is > 0 and var time && (!offer.IsPaidBack(player.Role!) || time >= player.ShownRunOf(Type)?.OpenTime);

    static CSFreeBuyActCfgEntry Describe(Player player, Offer offer) =>
        new()
        {
            AwardItemID = offer.Id,
            BootyName = offer.Name,
            AwardDesc = offer.Line,
            BootyList = offer.Awards,
            MoneyType = (uint)CurrencyType.CURRENCY_DIAMOND,
            MoneyCnt = offer.Price,
            ReturnDays = offer.Days,
            FightVal = (uint)offer.Awards.AwardItem.Sum(award => Power(player.Server.Tables, award)),
        };

    /// <summary>Of gear: what it adds to whoever wears it.</summary>
    static double Power(Tables tables, CSBootyAwardItem award) =>
        award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP
        && tables.Find<EquipBootyConfig>(award.AwardItemID) is { } booty
        && tables.Find<EquipConfig>(booty.EquipID) is { } piece
            ? Attributes.Worth(
                tables,
                piece.ImpactData.Select(own => new ResAttrImpactData
                {
                    DataType = own.DataType,
                    AddType = own.AddType,
                    Value = own.Value,
                })
            )
            : 0;

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSFreeBuyActDataEntry[] bought =
        [
            .. Offers(player)
                .Where(offer => IsBought(player, offer))
                .Select(offer => new CSFreeBuyActDataEntry
                {
                    AwardItemID = offer.Id,
                    IsBuy = 1,
                    BuyTime = (uint)offer.BoughtAt(role),
                    IsReturnAward = offer.IsPaidBack(role) ? 1u : 0,
                }),
        ];
        player.Push(new CSNotifyFreeBuyActData { AwardList = bought });
    }
}
