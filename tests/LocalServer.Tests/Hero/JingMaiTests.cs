namespace LocalServer.Tests;

public class JingMaiTests
{
    const uint Needle = 226101;
    const CurrencyType Pulse = CurrencyType.CURRENCY_MAILUO;

    [Fact]
    public async Task Strokes_open_one_vein_after_the_other_and_needles_temper_a_full_one()
    {
        using var world = new World();
        using var client = await world.Enter("breather");
        var role = world.RoleOf(client);
        role.Level = 9;
        Assert.Equal(Locked, Push(1));
        (role.Level, role.Gold) = (17, 1000000);
        Assert.Equal(NotEnough, Push(1));

        role.Earn(Pulse, 7);
        Assert.Equal((0, 2u, 5u), (Push(10), role.Meridians[1].Level, role.Held(Pulse))); // no stroke more than the level takes
        role.Earn(Pulse, 1000);
        while (role.Meridians[1].Level < 10)
            Assert.Equal(0, Push(10));
        Assert.Equal(WrongState, Temper(2));

        uint pulse = role.Held(Pulse);
        role.Items[Needle] = 7;
        Assert.Equal((0, 0, WrongState, 1), (Temper(1), Temper(1), Temper(1), role.Items[Needle]));
        Assert.Equal((0, 1u, pulse - 20), (Push(10), role.Meridians[2].Level, role.Held(Pulse)));
        while (role.Meridians[2].Level < 8)
            Assert.Equal(0, Push(10));
        Assert.Equal(NotAllowed, Push(1)); // a better hero is needed

        world.Restart();
        using var again = await world.Enter("breather");
        var told = again.Until<CSNotifyJingMaiData>();
        Assert.Equal((2u, 280u), (told.JingMaiCnt, told.Score));

        int Push(uint times) => client.Try(new CSJingMaiLvUpReq { Times = times });
        int Temper(uint id) => client.Try(new CSJingMaiExtraLvUpReq { JingMaiID = id });
    }
}
