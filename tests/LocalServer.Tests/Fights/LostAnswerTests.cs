namespace LocalServer.Tests;

/// <summary>What a player has paid for is his, whether he has heard of it or not.</summary>
public class LostAnswerTests
{
    static CSStartChapterReq Chapter(int difficult = 1) =>
        new()
        {
            Chapter = new() { ChapterID = 1, Difficult = difficult },
        };

    [Fact]
    public async Task A_chapter_that_has_just_begun_is_paid_once()
    {
        using var world = new World();
        using var client = await world.Enter("deaf");
        Assert.Equal(0, client.Ask<CSStartChapterRes>(Chapter()).Result.Ret);
        var first = client.Until<CSLevelNotifyEnterStage>();
        world.Restart();
        using var again = await world.Enter("deaf");
        Assert.Equal(0, again.Ask<CSStartChapterRes>(Chapter()).Result.Ret);
        var same = again.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((first.MapID, first.RandSeed, 55u), (same.MapID, same.RandSeed, world.RoleOf(again).Stamina));
    }

    [Fact]
    public async Task A_chapter_left_open_pays_before_the_next_begins()
    {
        using var world = new World();
        using var client = await world.Enter("hasty");
        client.Send(Chapter());
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        uint gold = world.RoleOf(client).Gold;
        Assert.Equal(0, client.Ask<CSStartChapterRes>(Chapter()).Result.Ret);
        var role = world.RoleOf(client);
        Assert.True(role.Gold > gold);
        Assert.Equal((50u, 0, 1), (role.Stamina, role.Run!.Stage, role.Chapters.Values.Single().BestStage));
    }

    [Fact]
    public async Task A_death_is_paid_once_even_when_the_world_has_forgotten_its_answer()
    {
        using var world = new World();
        using var client = await world.Enter("ghost");
        client.Ask<CSStartChapterRes>(Chapter());
        int Rise(Client who, uint echo)
        {
            who.Send(new CSLevelReliveReq(), echo);
            return who.Until<CSLevelReliveRes>().Result.Ret;
        }
        Assert.Equal(0, Rise(client, 900));
        uint left = world.RoleOf(client).Diamond;
        Assert.True(left < 100);
        world.Restart();
        using var again = await world.Enter("ghost");
        Assert.Equal((0, left), (Rise(again, 900), world.RoleOf(again).Diamond));
        Assert.NotEqual(0, Rise(again, 901)); // a second death is another one, and this chapter allows only one
    }

    [Fact]
    public async Task Stamina_comes_back_while_one_plays()
    {
        using var world = new World();
        using var client = await world.Enter("patient");
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        var role = world.RoleOf(client);
        (role.Stamina, role.LastStaminaTime) = (10, role.LastStaminaTime - 3600);
        client.Send(new CSHeatBeatReq());
        uint told = client.Until<CSNotifyRoleDataDirty>().RoleData.BaseData.Stma;
        Assert.InRange(told, 20u, 25u);
        Assert.Equal(told, role.Stamina);
    }
}
