using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Roles are read and changed by others while their players are busy with them.</summary>
[Collection("world")]
public class OtherRolesTests
{
    const int Rounds = 2000;

    [Fact]
    public async Task Who_looks_at_a_role_never_sees_it_half_changed()
    {
        using var world = new World();
        using var client = await world.Enter("busy");
        var (server, role) = (world.Server, world.RoleOf(client));
        var player = server.PlayerOf(role.Id)!;
        var dresses = Task.Run(() =>
        {
            for (int i = 0; i < Rounds; i++)
                lock (player.Lock)
                {
                    role.Add(new Piece { Id = role.Pieces[0].Id, IsWorn = true });
                    if (role.Pieces.Count > 50)
                        role.Pieces.RemoveRange(2, 40);
                    player.Save();
                }
        });
        int looks = 0;
        for (; !dresses.IsCompleted; looks++)
            Assert.NotEqual(0ul, new Attributes(server.People.Seen(role.Id)!, server.Tables).Fight);
        await dresses;
        Assert.NotEqual(0, looks);
        lock (player.Lock)
            Assert.Same(role, server.People.Seen(role.Id));
    }

    [Fact]
    public async Task Who_logs_out_while_others_tell_him_something_does_not_disturb_them()
    {
        using var world = new World();
        using var client = await world.Enter("restless");
        var (server, role) = (world.Server, world.RoleOf(client));
        var (player, league) = (server.PlayerOf(role.Id)!, server.Leagues.All.First());
        league.Members[role.Id] = new();
        var tells = Task.Run(() =>
        {
            for (int i = 0; i < Rounds; i++)
                lock (server.Leagues.Lock)
                    Features.Leagues.TellMembers(server, league);
        });
        while (!tells.IsCompleted)
        {
            player.Role = player.Role == null ? role : null;
            Thread.SpinWait(50);
        }
        await tells;
    }

    [Fact]
    public async Task Two_who_change_each_other_neither_wait_nor_lose_a_change()
    {
        using var world = new World();
        using var first = await world.Enter("first");
        using var second = await world.Enter("second");
        (await world.Enter("away")).Dispose();
        var server = world.Server;
        var one = world.RoleOf(first);
        var other = world.RoleOf(second);
        var away = world.Server.Accounts.Roles().Single(role => role.Name == "away");

        void Give(Role from, Role to)
        {
            for (int i = 0; i < Rounds; i++)
                lock (server.Sessions.Of(from.Uin).Lock)
                {
                    server.Change(to, role => role.Counts.Add("gift"));
                    server.Change(away, role => role.Counts.Add("gift"));
                }
            server.Sessions.Of(from.Uin).EmptyInbox();
        }
        await Task.WhenAll(Task.Run(() => Give(one, other)), Task.Run(() => Give(other, one))).WaitAsync(TimeSpan.FromSeconds(60));
        foreach (var role in (Role[])[one, other, away])
        {
            var player = server.Sessions.Of(role.Uin);
            lock (player.Lock) // his own thread may still be at it
                player.EmptyInbox();
        }
        Assert.Equal((Rounds, Rounds, 2 * Rounds), (one.Counts.Ever("gift"), other.Counts.Ever("gift"), away.Counts.Ever("gift")));
        world.Restart();
        Assert.Equal(2 * Rounds, world.Server.Accounts.RoleById(away.Id)!.Counts.Ever("gift"));
    }

    /// <summary>Whoever is here, and whoever is away: neither has asked for anything on the new day yet.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public async Task What_others_count_for_somebody_after_midnight_leaves_what_his_last_day_has_earned(bool isAway)
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("sleeper");
        var role = world.OldHand(client);
        role.Letters.Clear();
        role.Did(Deed.Battle, 3);
        if (isAway)
            client.Dispose();
        Clock.Ahead += Clock.DaySeconds;
        world.Server.Change(role, own => own.Did(Deed.Friend));
        using var again = isAway ? await world.Enter("sleeper") : null;
        (again ?? client).Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Contains(Features.Leftovers.Letter, role.Letters.Keys);
        Assert.Equal(1, role.Done(Deed.Friend, 0));
    }
}
