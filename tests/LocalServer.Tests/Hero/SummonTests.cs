namespace LocalServer.Tests;

public class SummonTests
{
    const int General = 1,
        Shade = 4;

    [Fact]
    public async Task Whoever_is_called_learns_as_he_grows_and_takes_one_place_only()
    {
        using var world = new World();
        using var client = await world.Enter("caller");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (31, 10000000);
        foreach (uint item in (uint[])[220001, 220004, 220101, 220102, 220201])
            role.Items[item] = 1000;
        Assert.Equal(
            (WrongState, 0, TakenAlready, 0),
            (client.Try(new CSSummonUpLvReq { SummonID = General }), Call(General), Call(General), Call(Shade))
        );
        Assert.Equal((NotAllowed, WrongState), (Learn(1), Learn(2)));
        while (client.Try(new CSSummonUpLvReq { SummonID = General }) == 0) { }
        Assert.Equal((31u, 0, 0), (role.Summons[General].Level, Learn(1), Learn(2)));

        Assert.Equal((WrongState, 0, 0), (Keep(), client.Try(new CSSummonAwakeUpLvReq { SummonID = General, AwakeType = 1 }), Keep()));
        Assert.Equal((0, 0, Locked, 0), (Place(General, 0), Place(Shade, 1), Place(Shade, 2), Place(General, 1)));
        Assert.Equal([1u], role.SummonLine.Values);
        net.CSLevelActorBaseData fighter = new();
        Features.Summons.Equip(role, world.Server.Tables, fighter);
        var fights = Assert.Single(fighter.SummonData.FightList.Take((int)fighter.SummonData.FightCnt));
        Assert.Equal((1u, 1u, 2u), (fights.SummonID, fights.AwakeLevel, fights.SkillCount));
        role.Summons[General].Vow = 0;
        Features.Summons.Equip(role, world.Server.Tables, fighter);
        Assert.True(fights.AttrData.Damage >= fighter.SummonData.FightList[0].AttrData.Damage + 20); // the vow's own part
        Assert.InRange(fights.AttrData.Damage, 1, (long)(0.8 * new Players.Attributes(role, world.Server.Tables).Fought().Damage));

        int Call(int id) => client.Try(new CSActivateSummonReq { SummonID = id });
        int Learn(uint skill) => client.Try(new CSSummonSkillUpLvReq { SummonID = General, SkillType = skill });
        int Keep() => client.Try(new CSWearSummonAwakeReq { SummonID = General, AwakeType = 1 });
        int Place(int id, int place) => client.Try(new CSWearSummonReq { SummonID = id, Idx = place });
    }

    [Fact]
    public async Task The_furnace_gathers_a_day_of_fire_at_most_and_warms_all()
    {
        const CurrencyType fire = CurrencyType.CURRENCY_LINGHUO;
        using var world = new World();
        using var client = await world.Enter("stoker");
        var role = world.RoleOf(client);
        role.Level = 31;
        (role.Gold, role.Items[220001], role.Items[220101]) = (10000, 1, 100);
        Assert.Equal((NotEnough, 0), (Feed(), client.Try(new CSActivateSummonReq { SummonID = General })));
        role.Furnace.LitAt -= 30 * (uint)Clock.DaySeconds;
        Assert.Equal(0, client.Try(new CSSummonUpLvReq { SummonID = General })); // whatever he does, the fire is counted
        Assert.Equal((0, 2u), (Feed(), role.Furnace.Level));
        Assert.Equal(24 * 2 - 20u, role.Held(fire));
        Assert.True(Features.SummonFurnace.Damage(role, world.Server.Tables) > 3);

        int Feed() => client.Try(new CSSummonStoveUpLvReq());
    }
}
