using LocalServer.Players;

namespace LocalServer.Tests;

public class PassTests
{
    const uint WarToken = 12001,
        GalaToken = 12101,
        HeroToken = 301,
        Voucher = 200301;

    [Fact]
    public async Task Daily_tasks_lead_along_the_war_token()
    {
        using var world = new World();
        using var client = await world.Enter("marcher");
        var role = world.RoleOf(client);
        role.ShownGroup = "season";
        world.EnterAgain(role);
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed, NotAllowed), (Take(1), Take(1), Take(2), Take(0), Take(1, more: true)));

        // 20 points for battles, 20 for a victory, 20 for stamina: sixty make a level
        role.Did(Deed.Battle, 3);
        role.Did(Deed.Victory, 1);
        role.Did(Deed.SpendStamina, 30);
        foreach (int task in (int[])[602, 603, 604])
            Assert.Equal(0, client.Try(new CSGetTaskAwardReq { TaskType = 6, TaskID = (uint)task }));
        Assert.Equal((0, NotAllowed), (Take(2), Take(3)));

        // the pass brings five levels and what it holds back, once in each run
        role.Add(Voucher, 30);
        Assert.Equal((0, NoneLeft), (Buy(client, WarToken), Buy(client, WarToken)));
        Assert.Equal((0, 0, NotAllowed), (Take(1, more: true), Take(7, more: true), Take(8)));
        Assert.Equal(1, role.MoreOf(PrivilegeType.PRIVILEGE_MENPAI_DONATE));
        Assert.True(role.GoldenUntil > Clock.Now);

        int Take(int level, bool more = false) => client.Try(new CSWarTokenAwardReq { Level = level, AwardType = more ? 2 : 1 });
    }

    [Fact]
    public async Task Experience_is_sold_as_far_as_the_road_goes()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        role.ShownGroup = "season";
        role.Diamond = 39;
        Assert.Equal((NotAllowed, NotAllowed, NotEnough), (Exp(0), Exp(-5), Exp(1)));
        role.Diamond = 5000;
        Assert.Equal((NotAllowed, 0, NotAllowed), (Exp(36), Exp(35), Exp(1))); // 29 levels of 60
        Assert.Equal(5000u - 35 * 40, role.Diamond);
        Assert.Equal(0, client.Try(new CSWarTokenAwardReq { Level = 30, AwardType = 1 }));

        int Exp(int portions) => client.Try(new CSWarTokenBuyReq { Count = portions });
    }

    [Fact]
    public async Task Stamina_leads_along_the_gala_and_all_can_be_taken_at_once()
    {
        using var world = new World();
        using var client = await world.Enter("reveller");
        var role = world.RoleOf(client);
        role.Did(Deed.SpendStamina, 500); // before the gala began
        role.ShownGroup = "season";
        world.EnterAgain(role);
        Assert.Single(All().BootyList.AwardItem);
        Assert.Equal(TakenAlready, All().Result.Ret);
        role.Did(Deed.SpendStamina, 140);
        role.Add(Voucher, 11);
        Assert.Equal(0, Buy(client, GalaToken));
        var all = All();
        Assert.Equal(0, all.Result.Ret);
        Assert.Equal(
            all.BootyList.AwardItem.Count,
            all.BootyList.AwardItem.DistinctBy(award => (award.AwardItemType, award.AwardItemID)).Count()
        );
        Assert.Equal((TakenAlready, NotAllowed), (Take(6), Take(7)));

        CSGalaWarTokenAwardOneClickRes All() => client.Ask<CSGalaWarTokenAwardOneClickRes>(new CSGalaWarTokenAwardOneClickReq());
        int Take(int level) => client.Try(new CSGalaWarTokenAwardReq { Level = level, AwardType = 2 });
    }

    static int Buy(Client client, uint goods) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods });

    [Fact]
    public async Task Each_gala_begins_anew()
    {
        const int cycle = 28,
            firstMonday = 4,
            secondWeek = 7,
            fourthWeek = 21;
        using var world = new World();
        using var client = await world.Enter("regular");
        var role = world.RoleOf(client);
        int toFirst = cycle - (Clock.Day - firstMonday) % cycle;
        Assert.Equal((0, TakenAlready), (On(toFirst + secondWeek), On(toFirst + secondWeek + 3)));
        Assert.Equal((NotRunning, 0), (On(toFirst + cycle + fourthWeek + 7), On(toFirst + 2 * cycle + secondWeek)));

        int On(int day)
        {
            Clock.Ahead = day * Clock.DaySeconds;
            world.EnterAgain(role);
            return client.Try(new CSGalaWarTokenAwardReq { Level = 1, AwardType = 1 });
        }
    }

    [Fact]
    public async Task Victories_light_the_road_of_stars_for_two_weeks()
    {
        using var world = new World();
        using var client = await world.Enter("stargoer");
        var role = world.RoleOf(client);
        role.Add(Voucher, 10);
        role.Did(Deed.Victory, 7);
        Assert.Equal((0, 0, NotAllowed, NotAllowed), (Take(1), Take(2), Take(3), Take(2, more: true)));

        // the token pays its first star at once
        uint diamonds = role.Diamond;
        Assert.Equal(
            (0, diamonds + 100, TakenAlready, 0),
            (Buy(client, HeroToken), role.Diamond, Take(1, more: true), Take(2, more: true))
        );
        Assert.Equal(0.5f, role.ShareOf(PrivilegeType.PRIVILEGE_LEAVE_MENPAI));
        Clock.Ahead = 14 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(
            (1f, NotAllowed, 0, 0),
            (role.ShareOf(PrivilegeType.PRIVILEGE_LEAVE_MENPAI), Take(2), Take(1), Buy(client, HeroToken))
        );

        int Take(uint star, bool more = false) =>
            client.Try(new CSXiaKeXingAwardReq { XiaKeLevel = star, AwardType = (byte)(more ? 1 : 0) });
    }

    [Fact]
    public void A_road_leads_as_far_as_experience_goes()
    {
        var road = new PassRoad([Level(1, 100), Level(2, 100), Level(3, 0)]);
        Assert.Equal((1u, 30u), road.Walk(1, 0, 30));
        Assert.Equal((2u, 30u), road.Walk(1, 30, 100));
        Assert.Equal((3u, 0u), road.Walk(1, 30, 5000));
        Assert.Equal((170L, 0L), (road.ToTheEnd(1, 30), road.ToTheEnd(3, 0)));

        static PassLevel Level(uint at, uint exp) => new(at, exp, new(), new());
    }
}
