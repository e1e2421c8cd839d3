using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What one kind of goods asks before it is paid, and what comes of it besides what the goods hold.</summary>
/// <param name="Sold">Runs once they count as bought.</param>
sealed record Sale(
    Func<Server, Role, CSGoodsInfoEntry, Refusal>? May = null,
    Func<Player, CSGoodsInfoEntry, IEnumerable<CSBootyAwardItem>>? Sold = null
)
{
    public static Func<Server, Role, CSGoodsInfoEntry, Refusal> While(ActivityType activity) =>
        (server, role, _) => Calendar.RunOf(role, server, activity) != null ? Refusal.None : Calendar.WhyClosed(role, server, activity);
}
