using LocalServer.Players;

namespace LocalServer.Tests;

public class BianShenTests
{
    const uint Feather = 211001,
        Essence = 211011,
        Book = 211013,
        Sky = 212011,
        Earth = 212021,
        BetterSky = 212012;

    static CSBianShenEntry Tell(Client client, out uint[] line)
    {
        var forms = client.Until<CSNotifyBianShenData>();
        var fight = client.Until<CSNotifyBianShenFightData>();
        line = [.. fight.FightList.Take((int)fight.FightCnt)];
        return forms.BianShenList.Take(forms.BianShenCount).First();
    }

    static (Client client, Role role) Enter(World world, string name)
    {
        var client = world.Enter(name).Result;
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (9, 10000);
        foreach (uint item in (uint[])[Feather, Essence, Book, Sky, Earth, BetterSky])
            role.Items[item] = 10;
        return (client, role);
    }

    [Fact]
    public void A_form_is_won_raised_and_taken_into_battle()
    {
        using var world = new World();
        var (client, role) = Enter(world, "shifter");
        using var _ = client;
        ulong fight = new Attributes(role, world.Server.Tables).Fight;
        Assert.Equal(WrongState, client.Try(new CSBianShenUpLvReq { BianShenType = 1 }));
        Assert.Equal(0, client.Try(new CSActivateBianShenReq { BianShenType = 1 }));
        Assert.Equal(NotEnough, client.Try(new CSActivateBianShenReq { BianShenType = 2 }));
        Assert.True(new Attributes(role, world.Server.Tables).Fight > fight);

        Assert.Equal(0, client.Try(new CSBianShenUpLvReq { BianShenType = 1 }));
        Assert.Equal((2u, 8, 9800u), (role.Forms[1].Level, role.Items[Essence], role.Gold));
        Assert.Equal(NotEnough, client.Try(new CSBianShenUpStarLvReq { BianShenType = 1, UseItemID = Feather }));
        role.Items[Feather] = 5;
        Assert.Equal(0, client.Try(new CSBianShenUpStarLvReq { BianShenType = 1, UseItemID = Feather }));
        Assert.Equal(
            (0, 0, NotAllowed),
            (
                client.Try(new CSActivateBianShenSkillReq { BianShenType = 1, SkillPos = 2 }),
                client.Try(new CSActivateBianShenSkillReq { BianShenType = 1, SkillPos = 1 }),
                client.Try(new CSBianShenSkillUpLvReq { BianShenType = 1, SkillPos = 1 })
            )
        );

        Assert.Equal(Locked, client.Try(new CSWearBianShenReq { BianShenType = 1, iIdx = 1 }));
        client.Send(new CSWearBianShenReq { BianShenType = 1 });
        var form = Tell(client, out uint[] line);
        Assert.Equal((1, 2u, 2u, 2), (form.IsWear, form.Level, form.StarLevel, form.BianShenSkillCnt));
        Assert.Equal([1u], line);
    }

    [Fact]
    public void Stamps_are_set_one_of_an_element_and_none_is_lost()
    {
        using var world = new World();
        var (client, role) = Enter(world, "stamps");
        using var _ = client;
        client.Try(new CSActivateBianShenReq { BianShenType = 1 });
        Assert.Equal((0, NotAllowed, Locked), (Set(1, Sky), Set(2, BetterSky), Set(3, Earth)));
        Assert.Equal((0, 10, 9), (Set(1, BetterSky), role.Items[Sky], role.Items[BetterSky]));
        Assert.Equal((0, 10), (client.Try(new CSBianShenMoveStoneReq { BianShenType = 1, SlotID = 1 }), role.Items[BetterSky]));

        Assert.Equal(
            NotAllowed,
            client
                .Ask<CSBianShenStoneComposeRes>(new CSBianShenStoneComposeReq { ItemNum = 3, ItemList = [Sky, Sky, BetterSky] })
                .Result.Ret
        );
        var made = client.Ask<CSBianShenStoneComposeRes>(new CSBianShenStoneComposeReq { ItemNum = 3, ItemList = [Sky, Sky, Earth] });
        Assert.Equal(
            (made.Ret == 1 ? 2u : 1u, 31),
            (made.ItemID % 10, role.Items.Where(item => item.Key is >= 212011 and <= 212043).Sum(item => item.Value) + 3)
        );

        var recast = new CSBianShenStoneReforgeReq { ItemID = (int)Earth };
        Assert.Equal(NotEnough, client.Try(recast));
        role.Earn(CurrencyType.CURRENCY_BIAN_SHEN_STONE, 10);
        uint offered = (uint)client.Ask<CSBianShenStoneReforgeRes>(recast).ItemID;
        Assert.NotEqual(Earth, offered);
        int before = role.Items.GetValueOrDefault(offered);
        Assert.Equal((WrongState, 0, WrongState), (Verify(offered + 1), Verify(offered), Verify(offered)));
        Assert.Equal(before + 1, role.Items[offered]);

        var broken = client.Ask<CSBianShenStoneDecomposeRes>(
            new CSBianShenStoneDecomposeReq { ItemCnt = 2, ItemList = [(int)BetterSky, (int)BetterSky] }
        );
        Assert.Equal((30, 30u), (broken.BootyList.AwardItem[0].AwardItemCnt, role.Held(CurrencyType.CURRENCY_BIAN_SHEN_STONE)));

        int Set(uint slot, uint stamp) =>
            client.Try(
                new CSBianShenMosaicStoneReq
                {
                    BianShenType = 1,
                    SlotID = slot,
                    StoneGID = stamp,
                }
            );
        int Verify(uint id) => client.Try(new CSBianShenVerifyStoneReforgeReq { ItemID = (int)id });
    }
}
