using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Red dots that only the server can know of. Each stays until the player has looked.</summary>
static class RedNode
{
    public static void Register(Game game)
    {
        game.Entered += player => Tell(player, [.. player.Role!.Marks]);
        game.Rule<CSClearRedNodeReq, CSClearRedNodeRes>(
            (_, role, q, _) =>
            {
                role.Marks.Remove(new(q.RedNodeType, q.RedNodeParam));
                return Refusal.None;
            }
        );
    }

    /// <param name="param">What of the kind is new: a shop, a title.</param>
    public static void Set(Player player, RedNodeType type, int param = 0)
    {
        if (player.Role!.Marks.Add(new((int)type, param)))
            Tell(player, [new((int)type, param)]);
    }

    /// <summary>In place of an earlier one of its type. Offline players get it with their next login.</summary>
    public static void Set(Server server, Role role, RedNodeType type, int param = 0)
    {
        var mark = new Mark((int)type, param);
        server.Change(
            role,
            own =>
            {
                own.Marks.RemoveWhere(before => before.Type == mark.Type);
                own.Marks.Add(mark);
            },
            there => Tell(there, [mark])
        );
    }

    static void Tell(Player player, Mark[] marks)
    {
        if (marks.Length > 0)
            player.Push(
                new CSNotifyRedNodeData
                {
                    RedNodeList = [.. marks.Select(mark => new CSRedNodeEntry { RedNodeType = mark.Type, RedNodeParam = mark.Param })],
                }
            );
    }
}
