using LocalServer.Players;

namespace LocalServer.Tests;

public class HorseTests
{
    const uint Hay = 216101,
        Saddle = 216102,
        Hooves = 216201,
        Hides = 216202,
        Wind = 216203,
        Fierce = 216111;
    const int NoRoom = 22,
        NoneLeft = 3;

    static (Client client, Role role) Enter(World world, string name)
    {
        var client = world.Enter(name).Result;
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (28, 100000);
        foreach (uint item in (uint[])[Hay, Saddle, Hooves, Hides, Wind, Fierce])
            role.Items[item] = 1000;
        return (client, role);
    }

    [Fact]
    public void Levels_end_with_the_stage_until_it_is_broken()
    {
        using var world = new World();
        var (client, role) = Enter(world, "rider");
        using var _ = client;
        Assert.Equal(NotAllowed, client.Try(new CSHorseStageUpReq()));
        for (int level = 1; level <= 10; level++)
            Assert.Equal(0, client.Try(new CSHorseLevelUpReq()));
        Assert.Equal(
            (NotAllowed, 0, 0),
            (client.Try(new CSHorseLevelUpReq()), client.Try(new CSHorseStageUpReq()), client.Try(new CSHorseLevelUpReq()))
        );
        Assert.Equal((11u, 2u, 998), (role.Mount.Level, role.Mount.Stage, role.Items[Saddle]));
        role.Items.Remove(Hay);
        uint gold = role.Gold;
        Assert.Equal((NotEnough, gold), (client.Try(new CSHorseLevelUpReq()), role.Gold));
    }

    [Fact]
    public void A_skill_is_learnt_twice_raised_and_forgotten()
    {
        using var world = new World();
        var (client, role) = Enter(world, "teacher");
        using var _ = client;
        Assert.Equal((0, 0, NoRoom), (Learn(11601), Learn(11601), Learn(11604)));
        role.Mount.Stage = 6;
        // no place stays empty
        Assert.Equal((NoRoom, 0, 0, 0, 0, NoRoom), (Learn(11601), Learn(11604), Learn(11604), Learn(11607), Learn(11607), Learn(11607)));
        Assert.Equal((0, 11602u), (client.Try(new CSHorseSkillUpgradeReq { SkillGID = 1 }), role.Mount.Skills[1]));
        int books = role.Items[Hooves];
        Assert.Equal(
            (0, WrongState, books + 2),
            (
                client.Try(new CSHorseSkillUnloadReq { SkillGID = 1 }),
                client.Try(new CSHorseSkillUnloadReq { SkillGID = 1 }),
                role.Items[Hooves]
            )
        );
        int Learn(uint skill) => client.Try(new CSHorseSkillActiveReq { SkillID = skill });
    }

    [Fact]
    public void Books_are_merged_by_the_stack_and_each_merge_is_paid()
    {
        using var world = new World();
        var (client, role) = Enter(world, "binder");
        using var _ = client;
        var (tables, book) = (world.Server.Tables, Hooves);
        int needs = Features.Horse.BooksFor(tables, book);
        Assert.True(needs > 1);
        role.Items[book] = 2 * needs + 1;
        int all = role.Items.Where(item => Features.Horse.BooksFor(tables, item.Key) > 0).Sum(item => item.Value);
        uint gold = role.Gold;
        var made = client.Ask<CSMultiItemComposeRes>(
            new CSMultiItemComposeReq { ItemTypeCnt = 1, ItemTypeList = [new() { ItemID = book, ItemCnt = 2 * needs + 1 }] }
        );
        Assert.Equal((0, 2), (made.Result.Ret, made.DstAwardList.AwardItem.Sum(award => award.AwardItemCnt)));
        Assert.True(role.Gold < gold);
        Assert.True(role.Items.Where(item => Features.Horse.BooksFor(tables, item.Key) > 0).Sum(item => item.Value) <= all - 2 * needs + 2);
    }

    [Fact]
    public void A_robe_never_makes_a_mount_slower()
    {
        using var world = new World();
        var (client, role) = Enter(world, "racer");
        using var _ = client;
        const uint crane = 5308;
        role.Mount.IsUsed = true;
        role.Wardrobe[crane] = new() { IsWorn = true, Star = 3 };
        Assert.Equal((0.15, 0.25), (Haste(1), Haste(5)));

        double Haste(uint stage)
        {
            role.Mount.Stage = stage;
            return Math.Round(Features.Horse.Haste(role, world.Server.Tables), 3);
        }
    }

    [Fact]
    public void Souls_take_as_many_items_as_the_level_allows()
    {
        using var world = new World();
        var (client, role) = Enter(world, "feeder");
        using var _ = client;
        Assert.Equal(
            (0, 0, 5, 995),
            (
                client.Try(new CSSoulUseItemReq { SoulID = 1, ItemCnt = 1 }),
                client.Try(new CSSoulUseAllReq { SoulType = 1 }),
                role.Souls[1],
                role.Items[Fierce]
            )
        );
        Assert.Equal(NoneLeft, client.Try(new CSSoulUseItemReq { SoulID = 1, ItemCnt = 1 }));
    }
}
