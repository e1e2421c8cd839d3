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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_fight_during_which_the_game_was_updated_ends_and_gives_its_stamina_back(bool givesUp)
    {
        using var world = new World();
        using var client = await world.Enter("constant");
        client.Ask<CSStartChapterRes>(Chapter());
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        // the client still fights by the old rules when the world comes back with new ones
        var old = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), StageFight.Version - 1);
        world.RoleOf(client).Run!.Version = 0; // as roles were kept by then
        world.Restart();
        using var again = await world.Enter("constant");
        var role = world.RoleOf(again);
        (uint stamina, uint gold) = (role.Stamina, role.Gold);
        int answer = givesUp
            ? again.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = old }).Result.Ret
            : again.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = old }).Result.Ret;
        Assert.Equal((Updated, stamina + 5), (answer, role.Stamina));
        var result = again.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((0, 1, null), (result.Result.Ret, result.Stage, role.Run));
        Assert.True(role.Gold > gold);

        // by the old rules no other chapter can be won, and none gives anything back
        again.Ask<CSStartChapterRes>(Chapter());
        old = StageFight.Win(again.Until<CSLevelNotifyEnterStage>(), StageFight.Version - 1);
        Assert.Equal(Outdated, again.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = old }).Result.Ret);
        Assert.Equal((stamina, false), (role.Stamina, role.Run!.IsOver));
    }

    [Fact]
    public async Task Who_comes_back_with_the_updated_game_fights_on()
    {
        using var world = new World();
        using var client = await world.Enter("constant");
        client.Ask<CSStartChapterRes>(Chapter());
        world.RoleOf(client).Run!.Version = 0;
        world.Restart();
        using var again = await world.Enter("constant");
        Assert.Equal(0, again.Ask<CSStartChapterRes>(new CSContinueChapterReq()).Result.Ret);
        var fight = StageFight.Win(again.Until<CSLevelNotifyEnterStage>());
        Assert.Equal(0, again.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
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
        Assert.Equal(WrongState, Rise(again, 901)); // a second death is another one, and this chapter allows only one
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
