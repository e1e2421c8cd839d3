using LocalServer.Players;

namespace LocalServer.Tests;

public class HuntTests
{
    const uint Herb = 222001,
        Might = 222101,
        Dew = 222002,
        Guard = 222103,
        Mat = 222301;

    [Fact]
    public async Task Hunts_cost_cultivation_teach_up_to_the_hunters_level_and_elixirs_work_so_often()
    {
        using var world = new World();
        using var client = await world.Enter("woods");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Hunt(1));
        role.Level = 11;
        Assert.Equal(NotEnough, Hunt(1));
        role.Earn(CurrencyType.CURRENCY_HUNT_EXP, 2005);
        Assert.Equal(
            (0, 2003u, 0, 1983u),
            (Hunt(1), role.Held(CurrencyType.CURRENCY_HUNT_EXP), Hunt(10), role.Held(CurrencyType.CURRENCY_HUNT_EXP))
        );
        while (Hunt(10) == 0) { }
        Assert.Equal(11, role.HuntLevel);

        role.Items[Herb] = 48;
        Assert.Equal((NotEnough, 0, WrongState), (Stew(13), Stew(12), Stew(1)));
        Assert.Equal(
            (0, WrongState, 12),
            (
                client.Try(new CSDanYaoFinishComposeReq { DanYaoItemID = Might }),
                client.Try(new CSDanYaoFinishComposeReq { DanYaoItemID = Might }),
                role.Items[Might]
            )
        );
        Assert.Equal(
            (0, NotAllowed, 2, 10u),
            (
                client.Try(new CSDanYaoUseItemReq { DanYaoItemID = (int)Might, ItemCnt = 12 }),
                client.Try(new CSDanYaoUseAllReq()),
                role.Items[Might],
                role.Elixirs[Might]
            )
        );

        // ten of a kind are better than ten times one
        Assert.Equal(10.5f, Features.DanYao.Bonuses(role, world.Server.Tables).Sum(attr => attr.Value), 3);

        int Hunt(byte count) => client.Try(new CSHuntHuntReq { Num = count });
        int Stew(uint count) => client.Try(new CSDanYaoStartComposeReq { DanYaoItemID = Might, ItemCnt = count });
    }

    [Fact]
    public async Task What_simmers_comes_into_the_bag_by_itself_and_mats_hold_cultivation()
    {
        using var world = new World();
        using var client = await world.Enter("patience");
        var role = world.RoleOf(client);
        role.Level = 11;
        role.Items[Herb] = 12;
        role.Items[Dew] = 2;
        role.Items[Mat] = 2;
        Assert.Equal(
            (0, NotAllowed),
            (
                client.Try(new CSDanYaoStartComposeReq { DanYaoItemID = Guard, ItemCnt = 2 }),
                client.Try(new CSDanYaoFinishComposeReq { DanYaoItemID = Guard })
            )
        );
        Assert.DoesNotContain(Guard, role.Items.Keys);
        var stew = role.Stove[Guard];
        world.Restart();
        using var later = await world.Enter("patience");
        role = world.RoleOf(later);
        Assert.Equal((stew, 2u), (role.Stove[Guard], stew.Count));
        role.Stove[Guard] = stew with { Since = stew.Since - 40 };
        Assert.Equal(
            (0, NotEnough),
            (later.Try(new CSItemUseReq { ItemID = Mat, ItemNum = 2 }), later.Try(new CSItemUseReq { ItemID = Mat, ItemNum = 1 }))
        );
        Assert.Equal((40u, 2, 0), (role.Held(CurrencyType.CURRENCY_HUNT_EXP), role.Items[Guard], role.Stove.Count));
    }
}
