using LocalServer.Players;

namespace LocalServer.Tests;

public class LingGenTests
{
    const uint Brick = 227101,
        Sprout = 227102,
        Morning = 227111,
        Every = 300;
    const int Metal = 1,
        Soul = 31,
        NoneLeft = 3;
    const CurrencyType Energy = CurrencyType.CURRENCY_LINGQI;

    /// <summary>The pool opens with the first request after the level is reached.</summary>
    static (Client client, Role role) Enter(World world, string name, ushort level)
    {
        var client = world.Enter(name).Result;
        var role = world.RoleOf(client);
        role.Level = level;
        Beat(client);
        return (client, role);
    }

    static void Beat(Client client) => client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());

    static int Feed(Client client, int type = Metal) => client.Try(new CSPlayerUpLingChiFiveEleReq { FiveEleType = type });

    static int Widen(Client client) => client.Try(new CSPlayerUpLingChiReq());

    [Fact]
    public void The_pool_opens_with_the_function_and_fills_by_the_clock()
    {
        using var world = new World();
        var (client, role) = Enter(world, "early", 26);
        using var _ = client;
        Assert.Equal((0, Locked, Locked), (role.Roots.Pool, Widen(client), Feed(client)));
        role.Level = 27;
        Beat(client);
        Assert.Equal((1, 0u), (role.Roots.Pool, role.Held(Energy)));

        uint since = role.Roots.FlowedAt -= 3 * Every + 10;
        client.Send(new CSHeatBeatReq());
        var told = client.Until<CSNotifyPlayerLingQiData>(told => told.GenLingQi > 0);
        Assert.Equal((12u, 12u, since + 3 * Every), (told.LingQi, told.GenLingQi, told.LastGenLingQiTime));

        role.Roots.FlowedAt -= 30 * 86400;
        Beat(client);
        Assert.Equal(1152u, role.Held(Energy));
        client.Ask<CSMailQueryListRes>(new CSMailQueryListReq());
        // a present goes over the brim
        Assert.Equal((0, 1302u, 4), (client.Try(new CSMailGetAttachReq { MailID = 1222 }), role.Held(Energy), role.Items[Brick]));
    }

    [Fact]
    public void A_root_leaves_a_drop_and_breaks_through_with_a_thing()
    {
        using var world = new World();
        var (client, role) = Enter(world, "gardener", 40);
        using var _ = client;
        role.Earn(Energy, 20);
        Assert.Equal(NotEnough, Feed(client));
        role.Earn(Energy, 1);
        Assert.Equal((0, 1u, 1), (Feed(client), role.Held(Energy), role.Roots.Levels[Metal]));

        role.Earn(Energy, 5000);
        for (int level = 2; level <= 9; level++)
            Assert.Equal(0, Feed(client));
        uint energy = role.Held(Energy);
        Assert.Equal((NotEnough, energy), (Feed(client), role.Held(Energy)));
        role.Items[Sprout] = 2;
        Assert.Equal((0, energy - 200, false), (Feed(client), role.Held(Energy), role.Items.ContainsKey(Sprout)));
        // the pool is too small; there is no such root
        Assert.Equal((NotAllowed, WrongState, WrongState), (Feed(client), Feed(client, 0), Feed(client, 6)));
    }

    [Fact]
    public async Task A_wider_pool_costs_bricks_and_has_room_for_more_souls()
    {
        using var world = new World();
        var (client, role) = Enter(world, "digger", 28);
        using var _ = client;
        (role.Items[Brick], role.Items[Morning]) = (5, 10);
        int FeedSouls() => client.Try(new CSSoulUseAllReq { SoulType = 3 });
        Assert.Equal((0, 3, NoneLeft), (FeedSouls(), role.Souls[Soul], client.Try(new CSSoulUseItemReq { SoulID = Soul, ItemCnt = 1 })));
        Assert.Equal((0, 1, NotAllowed), (Widen(client), role.Items[Brick], Widen(client)));
        role.Level = 30;
        Assert.Equal((NotEnough, 2, 0, 6), (Widen(client), role.Roots.Pool, FeedSouls(), role.Souls[Soul]));

        world.Restart();
        using var again = await world.Enter("digger");
        var told = again.Until<CSNotifyPlayerLingChiData>();
        Assert.Equal((2, 5u), (told.Level, told.FiveEleCnt));
    }
}
