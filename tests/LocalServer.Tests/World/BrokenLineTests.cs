using System.Text.Json;
using System.Text.RegularExpressions;
using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// The line breaks before an answer has arrived. The game comes back and asks again with the same number, or has been closed and begins
/// anew: nothing is paid or given twice. Nothing here knows a feature by name: whatever is granted and changes the hero is tried.
/// </summary>
public partial class BrokenLineTests
{
    const uint Much = 1_000_000;
    const int MostRefused = 25;

    static readonly Type[] s_others =
    [
        typeof(CSRoleLoginReq),
        typeof(CSActLogoutReq),
        typeof(CSGMReq),
        typeof(CSReportLevelRunDataReq), // has no answer
    ];

    /// <summary>Goes on while he plays.</summary>
    [GeneratedRegex(
        """
            "(seconds here|LastLogoutTime)":\d+|,
            """
    )]
    private static partial Regex Time();

    [Fact]
    public async Task Whatever_the_line_breaks_at_is_done_once()
    {
        using var world = new World();
        var client = await world.Enter("cut");
        var role = world.RoleOf(client);
        Features.Plan.Bring(role, world.Server.Tables, 60);
        role.HasEverything = true;
        world.EnterAgain(role);
        var names = Asked.Names(client);
        List<string> done = [];
        foreach (var request in Requests(world.Server.Router))
        {
            int refused = 0;
            Fill(role, world.Server.Tables);
            string before = State(role);
            foreach (var one in Asked.With(request, names).TakeWhile(_ => refused < MostRefused))
                if (client.Ask<IMessage>(one) is not IResult { Result.Ret: 0 })
                    refused++;
                else if (State(role) != before)
                {
                    client = await Break(world, client, one);
                    done.Add(request.Name);
                    break;
                }
        }
        Assert.True(done.Count > 100, string.Join(' ', done));
    }

    static async Task<Client> Break(World world, Client client, IMessage request)
    {
        var role = world.RoleOf(client);
        string once = State(role);
        uint echo = client.LastEcho;
        client.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.Router.Present(role.Uin) == null, 10000));

        var (uin, key) = await world.Authenticate("cut");
        using var back = world.Connect();
        back.Uin = uin;
        Assert.Equal(
            1,
            back.Ask<CSActLoginRes>(
                new CSActLoginReq
                {
                    Uin = uin,
                    LoginKey = key,
                    Reconnect = 1,
                }
            ).Reconnect
        );
        back.Send(request, echo);
        while (back.Next() is { } packet && packet.Head.Echo != echo) { }
        back.Settle();
        Assert.Equal($"{once} {request}", $"{State(role)} {request}");

        var anew = await world.Enter("cut");
        anew.Settle();
        Assert.Equal($"{once} {request}", $"{State(role)} {request}");
        return anew;
    }

    static IEnumerable<Type> Requests(Router router) =>
        Asked
            .Answered(router)
            .Where(type => Activator.CreateInstance(type) is IRequest request && request.NewReply() is IResult)
            .Except(s_others);

    static void Fill(Role role, Tables tables)
    {
        (role.Diamond, role.Gold, role.Stamina, role.LastStaminaTime) = (Much, Much, 100, Clock.Now);
        foreach (var goods in tables.Rows<GoodsConfig>())
            role.Items[(uint)goods.ItemID] = 999;
    }

    static string State(Role role) => Time().Replace(JsonSerializer.Serialize(role, SaveFile.Json), "");
}
