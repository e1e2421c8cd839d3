using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What goes round in the world: residents talk, and great deeds are told to everybody.</summary>
static class Talk
{
    const uint Pause = 45;

    sealed record Line(ulong Who, string Text);
    sealed record News(string Of, string Text);

    public static void Register(Router router) => router.Entered += Say;

    /// <summary>Called whenever the client gives a sign of life.</summary>
    public static void GoOn(Player player)
    {
        if (player.Role != null && player.HeardAt + Pause <= Clock.Now) Say(player);
    }

    static void Say(Player player)
    {
        var lines = player.Server.Authored.List<Line>("Talk");
        var (who, text) = lines[(int)(Clock.Now / Pause % lines.Count)];
        player.HeardAt = Clock.Now;
        if (player.Server.People.Find(who) is not { } speaker) return;
        player.Push(new CSChatNotifySpeak
        {
            ChatItmeCnt = 1,
            ChatItemData = [new() { ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_WORLD, Time = Clock.Now, SenderRoleNO = 10001, RoleBaseData = RoleBlocks.Show(speaker, player.Server.Tables), WorldID = 1, Text = text }],
        });
    }

    public static void Tell(Server server, string of, params string[] names)
    {
        var news = new CSBroadcastNotifyRes
        {
            Type = 1, Msg = server.Authored.List<News>("News").First(known => known.Of == of).Text,
            FormatMsg = new() { ParamCnt = (byte)names.Length, Params = names },
        };
        foreach (var role in server.People.All)
            if (role.Uin != 0) server.Router.Present(role.Uin)?.Push(news);
    }
}
