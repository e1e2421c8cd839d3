using LocalServer.Players;

namespace LocalServer.Tests;

public class BraveRoadTests
{
    [Fact]
    public async Task Tasks_and_money_open_boxes()
    {
        using var world = new World();
        using var client = await world.Enter("brave");
        var role = world.RoleOf(client);
        role.Diamond = 100;
        Assert.Equal(NotRunning, Buy(5));
        role.CreateTime -= Clock.DaySeconds; // the road begins on the second day
        Assert.Equal(NotAllowed, client.Try(new CSBraveRoadActiveAwardReq { AwardLevel = 1 }));
        Assert.Equal((NotAllowed, NotEnough, 0), (Buy(-5), Buy(21), Buy(5)));
        role.Did(Deed.Battle, 5);
        Assert.Equal(0, client.Try(new CSGetTaskAwardReq { TaskType = 1, TaskID = 101 }));
        client.Send(new CSBraveRoadActiveAwardReq { AwardLevel = 1 });
        Assert.Equal(
            (55, 1),
            client.Until<CSBraveRoadData>().BraveRoadActiveData is var state ? (state.ActiveScore, state.ActiveAwardCnt) : default
        );
        Assert.Equal(
            (TakenAlready, NotAllowed),
            (client.Try(new CSBraveRoadActiveAwardReq { AwardLevel = 1 }), client.Try(new CSBraveRoadActiveAwardReq { AwardLevel = 2 }))
        );

        int Buy(int points) => client.Try(new CSBraveRoadActiveBuyReq { Count = points });
    }

    [Fact]
    public async Task The_order_brings_a_gift_for_each_day()
    {
        using var world = new World();
        using var client = await world.Enter("orderly");
        var role = world.RoleOf(client);
        role.Diamond = 1000;
        role.Add(200301, 5);
        Assert.Equal(NotRunning, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 8301 }));
        role.CreateTime -= Clock.DaySeconds;
        Assert.Equal(NotAllowed, Gift(1, true));
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 8301 })); // brings 300 diamonds
        Assert.Equal((0, TakenAlready, NotAllowed), (Gift(1, true), Gift(1, true), Gift(2, true)));
        Assert.Equal((0, 0, TakenAlready, 1240u), (Gift(1, false), Gift(1, false), Gift(1, false), role.Diamond));
        role.CreateTime -= Clock.DaySeconds;
        Assert.Equal(0, Gift(2, true));
        role.CreateTime -= 5 * Clock.DaySeconds;
        Assert.Equal(0, Gift(7, true));
        role.CreateTime -= Clock.DaySeconds;
        Assert.Equal(Over, Gift(3, true));
        world.EnterAgain(role);
        world.EnterAgain(role);
        var left = role.Letters.Values.SelectMany(letter => letter.Gifts).Where(gift => gift.AwardItemID == 211011);
        Assert.Equal(3 + 4 + 5 + 6, left.Sum(gift => gift.AwardItemCnt));

        int Gift(int id, bool free) => client.Try(new CSRewardOrderGiftBuyReq { GiftID = id, IsFree = (byte)(free ? 1 : 0) });
    }

    [Fact]
    public async Task Guide_tasks_come_one_after_the_other_until_the_last()
    {
        using var world = new World();
        using var client = await world.Enter("new");
        var role = world.RoleOf(client);
        Assert.Equal(NotAllowed, client.Try(new CSRecvNewGuideTaskAwardReq { TaskID = 1 }));
        role.Did(Deed.Battle);
        client.Send(new CSRecvNewGuideTaskAwardReq { TaskID = 1 });
        Assert.Equal((2, 0u), client.Until<CSNotifyNewGuidTaskData>() is var next ? (next.TaskID, next.CompleteTime) : default);
        Assert.Equal(0, client.Until<CSRecvNewGuideTaskAwardRes>().IsLast);
        client.Send(new CSClickNewGuideTaskReq());
        Assert.Equal(1, client.Until<CSNotifyNewGuidTaskData>().IsClick);

        // what he wears counts without a further deed
        role.GuideTasksDone = 2;
        Assert.Equal(NotAllowed, client.Try(new CSRecvNewGuideTaskAwardReq { TaskID = 3 }));
        foreach (uint id in new[] { 115001u, 130001u })
            role.Add(new Piece { Id = id, IsWorn = true });
        Assert.Equal(0, client.Ask<CSRecvNewGuideTaskAwardRes>(new CSRecvNewGuideTaskAwardReq { TaskID = 3 }).IsLast);

        (role.GuideTasksDone, role.RecordOf(8).Wins) = (21, 1);
        Assert.Equal(1, client.Ask<CSRecvNewGuideTaskAwardRes>(new CSRecvNewGuideTaskAwardReq { TaskID = 20 }).IsLast);
    }
}
