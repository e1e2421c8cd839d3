using LocalServer.Players;

namespace LocalServer.Tests;

public class SpiritTests
{
    const uint Light = 219001,
        Tinder = 219101,
        Wick = 219102,
        Shade = 219103,
        Paper = 219104;

    [Fact]
    public async Task A_spirit_comes_for_its_light_grows_and_only_one_goes_along()
    {
        using var world = new World();
        using var client = await world.Enter("lamplit");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (21, 10000000);
        foreach (uint item in (uint[])[Light, Tinder, Light + 1])
            role.Items[item] = 1000;
        Assert.Equal((WrongState, 0, TakenAlready, 0), (client.Try(new CSWearSpiritReq { SpiritID = 1 }), Call(1), Call(1), Call(2)));
        Assert.Equal(
            (0, 0, 2),
            (client.Try(new CSWearSpiritReq { SpiritID = 1 }), client.Try(new CSWearSpiritReq { SpiritID = 2 }), role.SpiritBeside)
        );

        Assert.Equal(NotAllowed, Star(Light));
        while (role.Spirits[1].Level < 21)
            Assert.Equal(0, client.Try(new CSSpiritUpLvReq { SpiritID = 1 }));
        Assert.Equal(
            (NotAllowed, NotEnough, 0, 2u),
            (client.Try(new CSSpiritUpLvReq { SpiritID = 1 }), Star(Wick), Star(Light), role.Spirits[1].Star)
        );

        int Call(int spirit) => client.Try(new CSActivateSpiritReq { SpiritID = spirit });
        int Star(uint item) => client.Try(new CSSpiritUpStarReq { SpiritID = 1, UseItemID = item });
    }

    [Fact]
    public async Task A_skill_that_he_knows_arrives_as_paper_and_is_called_so()
    {
        const uint Play = 219301;
        using var world = new World();
        using var client = await world.Enter("seen-it");
        var role = world.RoleOf(client);
        role.Items[Play] = 40;
        var won = client.Ask<CSItemUseRes>(new CSItemUseReq { ItemID = Play, ItemNum = 40 }).BootyAwardList.AwardItem;
        Assert.Equal(role.SpiritSkills.Count, won.Count(one => one.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_SPIRIT_SKILL));
        Assert.Equal(role.Items[Paper], won.Single(one => one.AwardItemID == Paper).AwardItemCnt);
    }

    [Fact]
    public async Task Skills_need_a_lit_place_and_a_formation_all_of_its_members()
    {
        using var world = new World();
        using var client = await world.Enter("shadows");
        var role = world.RoleOf(client);
        (role.Level, role.Items[Shade], role.Items[Paper]) = (30, 4, 4);
        Features.SpiritSkills.Learn(role, world.Server.Tables, 6);
        Features.SpiritSkills.Learn(role, world.Server.Tables, 6);
        Assert.Equal((1u, 8), (role.SpiritSkills[6], role.Items[Paper]));
        Assert.Equal((Locked, WrongState, 0, WrongState), (Use(6, 3), Use(5, 1), Use(6, 1), Use(6, 2)));
        Assert.Equal((0, 0, 0, WrongState, 1), (Light(3), Light(3), Light(3), Light(3), role.Items[Shade]));
        Assert.Equal(
            (0, 0, 0),
            (client.Try(new CSSpiritUnEquipSkillReq { SkillSlot = 1 }), Use(6, 3), client.Try(new CSSpiritSkillUpLvReq { SkillID = 6 }))
        );
        Assert.Equal((2u, NotEnough), (role.SpiritSkills[6], client.Try(new CSSpiritSkillUpLvReq { SkillID = 6 })));

        for (int id = 1; id <= 3; id++)
            role.Spirits[id] = new() { Level = 20 };
        role.SpiritBeside = 1;
        double before = new Attributes(role, world.Server.Tables)[ActorAttrDataType.MaxHp];
        Assert.Equal(
            (0, TakenAlready, before),
            (Join(1, 1), Join(1, 1), new Attributes(role, world.Server.Tables)[ActorAttrDataType.MaxHp])
        );
        Assert.Equal((0, NoneLeft, 0, NotAllowed), (Join(1, 2), Join(1, 3), Join(1, 3, leaves: 1), Join(2, 1)));
        Assert.Equal([3, 2], role.SpiritFormations[1]);
        Assert.True(new Attributes(role, world.Server.Tables)[ActorAttrDataType.MaxHp] > before);

        int Use(int skill, int slot) => client.Try(new CSSpiritEquipSkillReq { SkillID = skill, SkillSlot = slot });
        int Light(int slot) => client.Try(new CSSpiritUnlockSkillSlotReq { ItemID = (int)Shade, SkillSlot = slot });
        int Join(int formation, int spirit, int leaves = 0) =>
            client.Try(
                new CSSpiritAddFormatReq
                {
                    FormatID = formation,
                    SpiritID = spirit,
                    ReplaceSpiritID = leaves,
                }
            );
    }
}
