using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Which functions of the game are open to a role: those that features have opened
/// at all, once its level, its story and its age suffice. They never close again.
/// </summary>
static class FuncOpen
{
    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_JIANGHU,
            FuncType.FUNC_TYPE_JUESE,
            FuncType.FUNC_TYPE_TIAOZHAN,
            FuncType.FUNC_TYPE_MAIN_SHOP,
            FuncType.FUNC_TYPE_CHALLENGE_ACTIVITY
        );
        game.On<CSGuideFuncOpenedReq, CSGuideFuncOpenedRes>((player, _) => Told(player.Role is { } role ? Open(role, player.Server) : []));
        game.Entered += player =>
        {
            // after a login the client asks by itself; later a new day may have opened more
            if (player.FunctionsTold == 0)
                player.FunctionsTold = Open(player.Role!, player.Server).Length;
            else
                player.HasGrown = true;
        };
        game.Progressed += player => player.HasGrown = true;
        game.Answered += TellNew;
    }

    static CSGuideFuncOpenedRes Told(uint[] open) => new() { FuncOpenedList = open };

    public static uint[] Open(Role role, Server server) =>
        [.. Rows(server).Where(row => IsOpen(role, server, row)).Select(row => row.FuncID)];

    public static bool IsOpen(Role role, Server server, FuncType function)
    {
        return server.Game.Functions.Contains(function)
            && server.Tables.Find<FuncOpenConfig>((uint)function) is { } row
            && IsOpen(role, server, row);
    }

    static IEnumerable<FuncOpenConfig> Rows(Server server) =>
        server.Tables.Rows<FuncOpenConfig>().Where(row => server.Game.Functions.Contains((FuncType)row.FuncID));

    static bool IsOpen(Role role, Server server, FuncOpenConfig row) =>
        role.HasEverything
        || role.Level >= row.OpenLevel
            && role.Age >= row.CreateRoleDays
            && (row.OpenChapter == 0 || Story.IsPassed(role, server.Tables, (int)row.OpenChapter, Math.Max(1, (int)row.OpenDifficult)));

    /// <summary>After every request that changed the role: levels and chapters come from everywhere.</summary>
    static void TellNew(Player player)
    {
        if (!player.HasGrown || player.Role is not { } role)
            return;
        player.HasGrown = false;
        uint[] open = Open(role, player.Server);
        if (open.Length == player.FunctionsTold)
            return;
        player.FunctionsTold = open.Length;
        player.Push(Told(open));
        Mail.Knock(player);
    }
}
