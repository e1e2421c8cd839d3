using LocalServer.Features;

namespace LocalServer.Tests;

public class LoginTests
{
    [Fact]
    public async Task Only_who_proves_an_account_gets_in()
    {
        using var world = new World();
        var (uin, key) = await world.Authenticate("ada", "secret");
        Assert.Equal(default, await world.Authenticate("ada", "guess"));

        using (var stranger = world.Connect())
        {
            stranger.Send(new CSRoleLoginReq { RoleID = 1000001 });
            Assert.Null(stranger.Next());
        }
        using (var forger = world.Connect())
            Assert.NotEqual(0, forger.Ask<CSActLoginRes>(new CSActLoginReq { Uin = uin, LoginKey = "x" + key[1..] }).Result.Ret);

        using var other = await world.Enter("bob");
        using var client = world.Connect();
        Assert.Equal(0, client.Ask<CSActLoginRes>(new CSActLoginReq { Uin = uin, LoginKey = key }).Result.Ret);
        Assert.NotEqual(0, client.Ask<CSRoleLoginRes>(new CSRoleLoginReq { RoleID = other.Role.BaseData.RoleID }).Result.Ret);
    }

    [Fact]
    public async Task All_that_a_login_brings_is_told_between_its_answer_and_the_next()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        int answered = At(new CSRoleLoginRes()),
            events = At(new CSNotifyActivityOpenConfig()),
            next = At(new CSHeatBeatRes());
        Assert.True(0 < answered && answered < events && events < next);

        int At(IMessage message) => client.Talk.FindIndex(one => one.MsgId == message.MsgId);
    }

    /// <summary>The server does so beside, where a fault would not be told.</summary>
    [Fact]
    public void What_a_first_player_is_told_can_be_rehearsed()
    {
        using var world = new World();
        Assert.Null(Record.Exception(() => Login.Rehearse(world.Server.Tables)));
    }

    [Fact]
    public void A_new_account_belongs_to_the_first_password()
    {
        using var world = new World();
        int admitted = 0;
        var rivals = Enumerable
            .Range(0, 8)
            .Select(i => new Thread(() =>
            {
                if (world.Server.Accounts.Authenticate("new", $"password {i}") != null)
                    Interlocked.Increment(ref admitted);
            }))
            .ToList();
        rivals.ForEach(rival => rival.Start());
        rivals.ForEach(rival => rival.Join());
        Assert.Equal(1, admitted);
    }

    [Fact]
    public async Task Names_belong_to_one_role()
    {
        using var world = new World();
        using var first = await world.Enter("lantern");
        var (uin, key) = await world.Authenticate("second");
        using var client = world.Connect();
        client.Ask<CSActLoginRes>(new CSActLoginReq { Uin = uin, LoginKey = key });

        string Refusal(string name)
        {
            int code = client.Ask<CSRoleCreateRes>(new CSRoleCreateReq { BodyType = 1, RoleName = name }).Result.Ret;
            return world.Server.Tables.Rows<TextConfig>().Single(row => row.ID == code).Content;
        }
        Assert.Equal("This name is taken", Refusal("Lantern"));
        foreach (string name in (string[])["", "  ", "<b>x", "abcdefghijklm", "七个汉字太长了"])
            Assert.Equal("This name cannot be used", Refusal(name));
        Assert.Equal(0, client.Ask<CSRoleCreateRes>(new CSRoleCreateReq { BodyType = 2, RoleName = "六个汉字正好" }).Result.Ret);
    }

    [Fact]
    public async Task Who_comes_back_goes_on_and_who_stays_away_is_forgotten()
    {
        using var world = new World();
        using var present = await world.Enter("present");
        (await world.Enter("absent")).Dispose();
        var (uin, key) = await world.Authenticate("absent");
        var sessions = world.Server.Sessions;
        var (here, away) = (sessions.Of((await world.Authenticate("present")).Uin), sessions.Of(uin));

        int Resumes()
        {
            Assert.True(SpinWait.SpinUntil(() => away.IsAway, 10000));
            using var client = world.Connect();
            return client
                .Ask<CSActLoginRes>(
                    new CSActLoginReq
                    {
                        Uin = uin,
                        LoginKey = key,
                        Reconnect = 1,
                    }
                )
                .Reconnect;
        }
        Assert.Equal(1, Resumes());
        sessions.Patience = 0;
        Assert.Equal(0, Resumes());
        Assert.NotSame(away, sessions.Of(uin));
        Assert.Same(here, sessions.Of(here.Uin));
    }

    [Fact]
    public async Task Whoever_logs_in_elsewhere_is_told_where_he_was()
    {
        using var world = new World();
        using var first = await world.Enter("twice");
        using var second = await world.Enter("twice");
        int reason = first.Until<CSActLogoutRes>().GameReason;
        Assert.Equal(
            "Your account logged in elsewhere",
            world.Server.Tables.Rows<TextConfig>().Single(row => row.ID == 20080030 + reason).Content
        );
        while (first.Next() != null) { }
        // one whose line was cut in that moment learns it when he comes back
        using var late = world.Connect();
        late.Send(
            new CSActLoginReq
            {
                Uin = 1001,
                LoginKey = "old",
                Reconnect = 1,
            }
        );
        Assert.Equal(reason, late.Until<CSActLogoutRes>().GameReason);
        Assert.Equal(0, second.Try(new CSBuyShopItemReq { ShopID = 101 }));
    }

    [Fact]
    public async Task What_was_said_to_a_dying_connection_is_said_again()
    {
        using var world = new World();
        using var lost = await world.Enter("cut");
        var (uin, key) = await world.Authenticate("cut");
        var role = world.Server.Accounts.RoleOf(uin)!;
        lost.Send(new CSBuyShopItemReq { ShopID = 101 });
        Assert.True(SpinWait.SpinUntil(() => role.Gold == 200, 10000));
        lost.Dispose();

        using var client = world.Connect();
        Assert.Equal(
            1,
            client
                .Ask<CSActLoginRes>(
                    new CSActLoginReq
                    {
                        Uin = uin,
                        LoginKey = key,
                        Reconnect = 1,
                    }
                )
                .Reconnect
        );
        Assert.Contains(client.Until<CSRoleLoginRes>().RoleData.BagData.ItemData, item => item.ItemID == 200303);
    }

    [Fact]
    public async Task A_connection_speaks_for_one_account_only()
    {
        using var world = new World();
        using var client = await world.Enter("first");
        var (first, _) = await world.Authenticate("first");
        Assert.NotNull(world.Server.Sessions.Present(first));
        var (second, key) = await world.Authenticate("second");
        client.Ask<CSActLoginRes>(new CSActLoginReq { Uin = second, LoginKey = key });
        Assert.Null(world.Server.Sessions.Present(first));
    }

    [Fact]
    public async Task No_secret_reaches_the_file()
    {
        using var world = new World();
        var (_, key) = await world.Authenticate("eve", "pass-phrase-77");
        world.Restart();
        foreach (string file in Directory.GetFiles(world.Server.Options.Data, "world.db*").Where(file => !file.EndsWith(".lock")))
        {
            using var open = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var text = new StreamReader(open, System.Text.Encoding.Latin1);
            string all = text.ReadToEnd();
            Assert.DoesNotContain("pass-phrase-77", all);
            Assert.DoesNotContain(key, all);
        }
    }

    [Fact]
    public async Task Frames_arrive_in_pieces_and_in_heaps()
    {
        using var world = new World();
        using var client = await world.Enter("pieces");
        byte[] one = client.Frame(new CSHeatBeatReq { HeatEchoTime = 1 }, 900);
        foreach (var piece in one.Chunk(one.Length / 3 + 1))
        {
            client.SendRaw(piece);
            await Task.Delay(20);
        }
        Assert.Equal(1u, client.Until<CSHeatBeatRes>().HeatEchoTime);
        client.SendRaw([
            .. Enumerable.Range(2, 150).SelectMany(i => client.Frame(new CSHeatBeatReq { HeatEchoTime = (uint)i }, (uint)(900 + i))),
        ]);
        for (uint i = 2; i < 152; i++)
            Assert.Equal(i, client.Until<CSHeatBeatRes>().HeatEchoTime);
    }

    /// <summary>A machine that has slept, or whose clock was set: today's events would be closed for who still counts from yesterday.</summary>
    [Fact]
    public async Task A_client_hears_the_time_again_when_the_clock_has_jumped()
    {
        using var world = new World();
        using var client = await world.Enter("sleeper");
        client.Send(new CSHeatBeatReq());
        client.Until<CSHeatBeatRes>();
        Clock.Ahead += 8 * 3600;
        client.Send(new CSHeatBeatReq());
        Assert.InRange(Math.Abs((long)client.Until<CSNotifySvrTime>().SvrTime - Clock.Now), 0, 5);
    }
}

/// <summary>
/// What needs the process for itself: shared fights, for which the battle core lives by the time of one server, and those who listen
/// to the error stream or weigh the memory.
/// </summary>
[CollectionDefinition("alone", DisableParallelization = true)]
public sealed class Alone;
