using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class FireworksTests
{
    const uint Firework = 240171,
        FrameItem = 240172,
        SparkFrame = 2004;

    [Fact]
    public async Task A_firework_wins_something_and_lights_the_sky_for_all()
    {
        using var world = new World();
        using var client = await world.Enter("sparkler");
        using var neighbour = await world.Enter("neighbour");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        role.Add(Firework, 12);
        Assert.Equal(NotRunning, Light(1).Result.Ret);
        role.ShownGroup = "luck";
        uint before = Town();
        Assert.Equal((NotAllowed, NotAllowed), (Light(0).Result.Ret, Light(7).Result.Ret));
        var ten = Light(10);
        Assert.Equal((0, 10u, 2), (ten.Result.Ret, ten.ChouJiangHitCellList.HitCellCnt, role.Items[Firework] - Won(ten)));
        Assert.True(ten.BootyList.AwardItemCnt > 0);
        Assert.True(neighbour.Until<CSQueryYanHuaActSvrItemCntRes>().SvrTotalItemCnt >= before + 10);
        role.Items[Firework] = 1;
        Assert.Equal((0, NotEnough), (Light(1).Result.Ret, Light(10).Result.Ret));
        world.Restart();
        world.Server.Accounts.RoleById(role.Id)!.ShownGroup = "luck";
        using var again = await world.Enter("sparkler");
        Assert.Equal(11, again.Until<CSNotifyPlayerGetYanHuaItemCnt>().PlayerGetItemCnt);

        CSYanHuaActChouJiangRes Light(uint count) =>
            client.Ask<CSYanHuaActChouJiangRes>(new CSYanHuaActChouJiangReq { ChouJiangCnt = count });
        uint Town() => client.Ask<CSQueryYanHuaActSvrItemCntRes>(new CSQueryYanHuaActSvrItemCntReq()).SvrTotalItemCnt;
        static int Won(CSYanHuaActChouJiangRes reply) =>
            reply.BootyList.AwardItem.Where(award => award.AwardItemID == Firework).Sum(award => award.AwardItemCnt);
    }

    [Fact]
    public async Task Boxes_wait_for_the_town_and_for_their_owner()
    {
        using var world = new World();
        using var client = await world.Enter("waiter");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        Assert.Equal(NotAllowed, Box(1));
        var counts = role.CountsIn(Calendar.RunOf(role, world.Server, ActivityType.ACTIVITY_TYPE_YANHUA)!);
        counts.Add("lit", 60);
        // the town has lit enough for the first one, by no means for the last
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Box(1), Box(1), Box(2), Box(60)));

        int Box(uint stage) => client.Try(new CSYanHuaActStageAwardReq { Stage = stage });
    }

    [Fact]
    public async Task Fireworks_are_earned_again_and_again_or_bought()
    {
        using var world = new World();
        using var client = await world.Enter("earner");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Diamond) = ("luck", 300);
        world.EnterAgain(role);
        Assert.Equal(NotAllowed, Earn(1));
        role.Did(Deed.SpendStamina, 130);
        Assert.Equal((0, 2, NotAllowed), (Earn(1), role.Items[Firework], Earn(1)));
        // what was left over counts
        role.Did(Deed.SpendStamina, 50);
        Assert.Equal((0, 3), (Earn(1), role.Items[Firework]));
        // all ways at once: what is left is the evening's gift
        Assert.Equal(
            (0, 5, NotAllowed),
            (client.Try(new CSYanHuaActGetItemReq { Total = 1 }), role.Items[Firework], client.Try(new CSYanHuaActGetItemReq { Total = 1 }))
        );
        Assert.Equal((0, 30u, 15, 0, NotEnough, NotAllowed), (Buy(10), role.Diamond, role.Items[Firework], Buy(1), Buy(1), Buy(3)));

        int Earn(uint way) => client.Try(new CSYanHuaActGetItemReq { GetType = way });
        int Buy(uint count) => client.Try(new CSYanHuaActBuyItemReq { BuyItemCnt = count });
    }

    [Fact]
    public async Task Who_has_the_frame_is_offered_other_things()
    {
        using var world = new World();
        using var client = await world.Enter("chooser");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        var counts = role.CountsIn(Calendar.RunOf(role, world.Server, ActivityType.ACTIVITY_TYPE_YANHUA)!);
        Assert.Equal((0, NotAllowed, NotAllowed), (Choose(2, 203), Choose(2, 101), Choose(4, 401)));
        role.Add(Firework, 2);
        counts.Add("fireworks since best", Draws.BestWithin);
        Assert.Equal((0, 1), (client.Try(new CSYanHuaActChouJiangReq { ChouJiangCnt = 1 }), role.Items[FrameItem]));
        Assert.Equal(NotAllowed, Choose(1, 101));
        role.Add(FrameItem, -1);
        role.Looks.Add(SparkFrame);
        Assert.Equal((NotAllowed, 0), (Choose(1, 101), Choose(1, 103)));
        counts.Add("fireworks since best", Draws.BestWithin);
        Assert.Equal((0, 5), (client.Try(new CSYanHuaActChouJiangReq { ChouJiangCnt = 1 }), role.Items[200301]));

        int Choose(int cell, uint option) => client.Try(new CSYanHuaActOptionalBootyReq { CellID = cell, OptionalBootyID = option });
    }

    /// <summary>For a newcomer events begin with his first day; the sky is older than he.</summary>
    [Fact]
    public async Task A_newcomer_sees_the_same_sky()
    {
        const int firstSunday = 6;
        CycleDay.Begin(firstSunday);
        using var world = new World();
        using var client = await world.Enter("veteran");
        using var newcomer = await world.Enter("newcomer");
        world.OldHand(client).Add(Firework, 10);
        uint Town(Client who) => who.Ask<CSQueryYanHuaActSvrItemCntRes>(new CSQueryYanHuaActSvrItemCntReq()).SvrTotalItemCnt;
        Assert.InRange(Town(newcomer), Town(client) - 1, Town(client)); // nobody has lit one
        Assert.Equal(0, client.Ask<CSYanHuaActChouJiangRes>(new CSYanHuaActChouJiangReq { ChouJiangCnt = 10 }).Result.Ret);
        Assert.InRange(Town(newcomer), Town(client) - 1, Town(client));
    }
}
