using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Part of all diamonds spent comes back at once, more of them the more
/// was topped up; and top-ups bring tickets for a counter of their own.
/// Until the window opens prices are what they say; then all comes back together.
/// </summary>
static class XianYuHuiKui
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_RETURN_DIAMOND_ACT;
    const uint DiamondsATicket = 60,
        MostReturned = 1500;
    const string Spent = "before spent",
        Money = "before money",
        Diamonds = "before diamonds",
        Returned = "returned",
        Tickets = "tickets";

    static readonly CSBootyAwardList s_ticket = Rewards.List([
        new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_FEEDBACK_TICKET, AwardItemCnt = 1 },
    ]);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XIANYUHUIKUI);
        game.Open(Type);
        game.Entered += player =>
        {
            if (CountsOf(player, lingers: true) == null)
                return;
            var steps = Steps(player);
            player.Push(
                new CSNotifyReturnDiamondActConfig
                {
                    RatioCfgList = [.. steps],
                    AwardFeedbackTicketNeedDiamond = DiamondsATicket,
                    FeedbackBootyAwardList = s_ticket,
                    MaxReturnDiamond = MostReturned,
                }
            );
            // while it runs, whatever comes back is told with the rest
            if (CountsOf(player) != null)
                GiveBack(player);
            else
                Tell(player);
        };
        game.Changed += GiveBack;
        game.Owe(Type, TakeTickets);
        new Activity(game, Type, Tell).On<CSAwardReturnDiamondActReq, CSAwardReturnDiamondActRes>(
            (player, counts, _, reply) =>
            {
                var tickets = TakeTickets(player, counts);
                if (tickets.Count == 0)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = Rewards.Grant(player, tickets);
                return Refusal.None;
            },
            lingers: true
        );
    }

    static List<CSBootyAwardItem> TakeTickets(Player player, Tally counts)
    {
        long open = counts.Grown(Diamonds, player.Role!.Counts.Ever(Charges.ChargedDiamonds)) / DiamondsATicket - counts.Ever(Tickets);
        if (open <= 0)
            return [];
        counts.Add(Tickets, open);
        return [new() { AwardItemType = s_ticket.AwardItem[0].AwardItemType, AwardItemCnt = (int)open }];
    }

    static IReadOnlyList<CSReturnDiamondActRatioConfig> Steps(Player player) =>
        player.Server.Authored.List<CSReturnDiamondActRatioConfig>("XianYuHuiKui");

    static Tally? CountsOf(Player player, bool lingers = false) =>
        Calendar.RunOf(player.Role!, player.Server, Type, lingers) is { } run ? player.Role!.CountsIn(run) : null;

    /// <summary>What came back is spent again, and part of that comes back, too.</summary>
    static void GiveBack(Player player)
    {
        var role = player.Role!;
        if (CountsOf(player) is not { } counts)
            return;
        long spent = counts.Grown(Spent, role.Done(Deed.SpendDiamonds, 0)),
            money = counts.Grown(Money, role.Counts.Ever(Charges.ChargedMoney));
        float ratio = Steps(player).Where(step => step.ChargeMoney <= money).Max(step => step.ReturnRatio);
        long back = Math.Min(MostReturned, (long)MathF.Floor(spent * ratio)) - counts.Ever(Returned);
        if (back > 0 && FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_XIANYUHUIKUI))
        {
            counts.Add(Returned, back);
            role.Earn(CurrencyType.CURRENCY_DIAMOND, (uint)back);
            player.PushChanges();
        }
        else if (role.HasNews("jade return", spent, money))
            Tell(player);
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        if (CountsOf(player, lingers: true) is not { } counts)
            return;
        player.Push(
            new CSNotifyReturnDiamondActData
            {
                ChargeRMB = (uint)counts.Grown(Money, role.Counts.Ever(Charges.ChargedMoney)),
                ChargeDiamond = (uint)counts.Grown(Diamonds, role.Counts.Ever(Charges.ChargedDiamonds)),
                ConsumeDiamond = (uint)counts.Grown(Spent, role.Done(Deed.SpendDiamonds, 0)),
                ReturnDiamond = (uint)counts.Ever(Returned),
                AwardFeedbackTicketTimes = (int)counts.Ever(Tickets),
            }
        );
    }
}
