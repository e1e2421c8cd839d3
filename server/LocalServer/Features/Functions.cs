using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Which functions of the game are open to a role.</summary>
static class Functions
{
    public static void Register(Router router)
        => router.On<CSGuideFuncOpenedReq, CSGuideFuncOpenedRes>((player, _) => Told(player.Role is { } role ? Open(role, player.Server) : []));

    static CSGuideFuncOpenedRes Told(uint[] open) => new() { FuncOpenedCnt = open.Length, FuncOpenedList = open };

    public static uint[] Open(Role role, Server server)
    {
        return [.. server.Authored.List<FuncOpenConfig>("Functions").Where(IsOpen).Select(row => row.FuncID)];

        bool IsOpen(FuncOpenConfig row) => role.Level >= row.OpenLevel && (row.OpenChapter == 0 || Story.IsPassed(role, server.Tables, (int)row.OpenChapter, (int)row.OpenDifficult));
    }

    /// <summary>What has opened since.</summary>
    public static void TellNew(Player player, uint[] before)
    {
        var open = Open(player.Role!, player.Server);
        if (open.Length > before.Length) player.Push(Told(open));
    }
}
