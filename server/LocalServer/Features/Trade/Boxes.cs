using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Boxes with surprises. One is free now and then, others cost a key or money.</summary>
static class Boxes
{
    public static void Register(Game game)
    {
        game.Open(ActivityType.ACTIVITY_TYPE_BOX_SYSTEM);
        game.Rule<CSBuyBoxReq, CSBuyBoxRes>(
            (player, role, q, reply) =>
            {
                var tables = player.Server.Tables;
                (reply.BoxID, reply.Type) = (q.BoxID, q.Type);
                if (Of(role, tables).FirstOrDefault(row => row.BoxID == q.BoxID) is not { } box)
                    return Refusal.NotAllowed;
                string paid = $"box {box.BoxID}";
                if (IsFree(role, box))
                    role.FreeBoxes[box.BoxType] = Clock.Now;
                else if (box.CostItemID == 0 || !role.Pay((uint)box.CostItemID, box.CostItemCount))
                {
                    // the price falls while one goes on, but only for draws that were paid
                    if (
                        !Prices.Pay(
                            role,
                            Prices.Step(tables, box.LadderPriceID, Math.Clamp(q.AlreadyBuyNum, 0, role.Counts.Today(paid)) + 1)
                        )
                    )
                        return Refusal.NotEnough;
                    role.Counts.Add(paid);
                }
                role.Did(Deed.Box);
                reply.BootyList = Rewards.Grant(player, Rewards.Draw(box.BootyID));
                Tell(player);
                return Refusal.None;
            }
        );
        game.Entered += player => HasMore(player);
        game.Changed += player =>
        {
            if (HasMore(player))
                Tell(player);
        };
    }

    /// <summary>Some boxes wait for a level.</summary>
    static bool HasMore(Player player) => player.Role!.HasNews("boxes", Of(player.Role, player.Server.Tables).Count());

    static void Tell(Player player) =>
        player.Push(
            new CSNotifyRoleDataDirty
            {
                RoleData = new() { HaveBuyBoxData = 1, BuyBoxData = Data(player.Role!, player.Server.Tables) },
            }
        );

    static IEnumerable<BuyBoxConfig> Of(Role role, Tables tables) =>
        tables.Rows<BuyBoxConfig>().Where(row => row.levelMin <= role.Level && role.Level <= row.levelMax);

    static bool IsFree(Role role, BuyBoxConfig box) =>
        box.FreeRefreshInterval > 0 && role.FreeBoxes.GetValueOrDefault(box.BoxType) + box.FreeRefreshInterval <= Clock.Now;

    public static CSBuyBoxData Data(Role role, Tables tables)
    {
        List<CSBuyBoxEntry> boxes =
        [
            .. Of(role, tables)
                .Select(box => new CSBuyBoxEntry
                {
                    BoxType = box.BoxType,
                    IsFree = (byte)(IsFree(role, box) ? 1 : 0),
                    LastFreeTime = role.FreeBoxes.GetValueOrDefault(box.BoxType),
                }),
        ];
        return new() { BuyBoxDataList = boxes };
    }
}
