namespace LocalServer.Tests;

/// <summary>
/// The line breaks before an answer has arrived. The game comes back and asks again with the same number, or has been closed and begins
/// anew: nothing is paid or given twice. Nothing here knows a feature by name: whatever is granted and changes the hero is tried.
/// </summary>
public class BrokenLineTests
{
    const int MostRefused = 25;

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
        foreach (var request in Asked.Requests(world.Server.Game))
        {
            int refused = 0;
            world.Fill(role);
            string before = World.State(role);
            foreach (var one in Asked.With(request, names).TakeWhile(_ => refused < MostRefused))
                if (client.Ask<IMessage>(one) is not IResult { Result.Ret: 0 })
                    refused++;
                else if (World.State(role) != before)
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
        string once = World.State(role);
        uint echo = client.LastEcho;
        client.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.Present(role.Uin) == null, 10000));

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
        Assert.Equal($"{once} {request}", $"{World.State(role)} {request}");

        var anew = await world.Enter("cut");
        anew.Settle();
        Assert.Equal($"{once} {request}", $"{World.State(role)} {request}");
        return anew;
    }
}
