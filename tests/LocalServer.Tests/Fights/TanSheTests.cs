using BattleCore;
using BattleReplay;

namespace LocalServer.Tests;

/// <summary>A few pebbles for each place.</summary>
public class TanSheTests
{
    const int Fps = 30,
        Bank = 4;

    static BattleRunner Begin(int place)
    {
        var start = new StartLevelParam
        {
            m_mapID = (uint)(115000 + place),
            m_levelID = (uint)(115000 + place),
            LevelType = LevelLogicType.TanSheType,
        };
        start.AddPlayerCreateParam(BattleStage.MakeHero(110001, 1000, 1));
        return BattleRunner.Start(start, 5, Fps)!;
    }

    static int Left(BattleRunner battle) =>
        battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count(actor => !actor.IsDied);

    /// <summary>Shoots in these directions, in degrees counted from the right, and waits for the end.</summary>
    static int Shoot(int place, params int[] angles)
    {
        using var world = new World();
        using var battle = Begin(place);
        for (int i = 0; !battle.IsFinished && battle.Frame < 70 * Fps; i++)
        {
            var hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
            int shot = i / (2 * Fps),
                step = i % (2 * Fps);
            if (shot < angles.Length && step < 20)
                battle.Input!.SetInputMoveCmd(hero, step < 18, (uint)angles[shot] * 100);
            if (shot < angles.Length && step == 20)
                battle.Input!.SendSkillCmd(hero, hero.GetSkillByIdx(0));
            battle.RunFrame();
        }
        Assert.True(battle.IsFinished);
        return Left(battle);
    }

    [Theory]
    [InlineData(1, 0, 90, 60)]
    [InlineData(2, 0, 90, 60, 120)]
    [InlineData(3, 0, 90, 27, 153)]
    [InlineData(Bank, 0, 155)]
    [InlineData(5, 0, 51, 90, 100, 153)]
    [InlineData(1, 2, 0, 180, 0)]
    [InlineData(1, 2)]
    public void Shots_and_time_run_out_unless_all_are_hit(int place, int left, params int[] angles) =>
        Assert.Equal(left, Shoot(place, angles));

    [Fact]
    public void Who_looks_before_he_shoots_clears_every_place()
    {
        using var world = new World();
        for (int place = 1; place <= 5; place++)
        {
            using var battle = Begin(place);
            var hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
            while (!battle.IsFinished && battle.Frame < 70 * Fps)
            {
                if (battle.Frame % (2 * Fps) == Fps)
                    battle.Input!.SetInputMoveCmd(hero, true, (uint)(Watcher.Aim(battle.Battle.Context, hero) * 36000 / Math.Tau));
                if (battle.Frame % (2 * Fps) == 2 * Fps - 1)
                    battle.Input!.SendSkillCmd(hero, hero.GetSkillByIdx(0));
                battle.RunFrame();
            }
            Assert.Equal((place, 0), (place, Left(battle)));
        }
    }

    [Fact]
    public async Task Each_place_pays_once_a_day()
    {
        using var world = new World();
        using var client = await world.Enter("slinger");
        var role = world.RoleOf(client);
        var chapter = new CSStartChapterReq
        {
            Chapter = new() { ChapterID = 15001, Difficult = 1 },
        };
        Assert.Equal(Locked, client.Ask<CSStartChapterRes>(chapter).Result.Ret);
        role.HasEverything = true;
        int[] gold = [400, 0];
        foreach (int brought in gold)
        {
            Assert.Equal(0, client.Ask<CSStartChapterRes>(chapter).Result.Ret);
            for (int place = 1; place <= 2; place++)
            {
                var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), type: LevelLogicType.TanSheType);
                Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
                Assert.Equal(0, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
            }
            client.Until<CSLevelNotifyEnterStage>();
            client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
            var awards = client.Ask<CSFinChapterRes>(new CSFinChapterReq()).BootyAwardList;
            Assert.Equal(
                brought,
                awards
                    .AwardItem.Take(awards.AwardItemCnt)
                    .Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                    .Sum(award => award.AwardItemCnt)
            );
        }
    }
}
