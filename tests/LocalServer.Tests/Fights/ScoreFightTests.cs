using BattleCore;
using BattleReplay;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Fights for points: the mountain watch and Totem Bump.</summary>
public class ScoreFightTests
{
    static readonly ChapterInfo s_watch = new() { ChapterID = 8001, Difficult = 1 },
        s_totems = new() { ChapterID = 9001, Difficult = 1 };

    static int Start(Client client, ChapterInfo chapter) => client.Start(chapter);

    /// <summary>Fights for some seconds, tries to add points, and goes home with the true ones.</summary>
    static CSFinChapterRes Fight(
        Client client,
        LevelLogicType type,
        Func<CSBattlePlayerRunData, int> score,
        Action<CSBattlePlayerRunData, int> forge
    )
    {
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), seconds: 25, type: type);
        var end = fight.PlayerRunCheckData.PlayerRunData[0];
        int honest = score(end);
        Assert.True(honest > 0);
        forge(end, honest + 5000);
        Assert.Equal(WrongState, client.Try(new CSLevelFinStageReq { ClientData = fight }));
        forge(end, honest);
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = fight }).Result.Ret);
        return client.Ask<CSFinChapterRes>(new CSFinChapterReq());
    }

    [Fact]
    public async Task The_watch_pays_its_best_score_and_opens_harder_ones()
    {
        using var world = new World();
        using var client = await world.Enter("watchman");
        var role = world.RoleOf(client);
        Assert.Equal(NotRunning, Start(client, s_watch));
        (role.HasEverything, role.Training, role.ShownGroup) = (true, 900, "game");
        Assert.Equal(Refused.Locked, client.Try(new CSGuardBlitzChangeDifficultReq { Difficult = 2 }));
        Assert.Equal(0, client.Try(new CSGuardBlitzChangeDifficultReq { Difficult = 1 }));
        Assert.Equal(0, Start(client, s_watch));
        var told = Fight(
            client,
            LevelLogicType.GuardBlitzLevelType,
            end => end.GuardBlitzCheckDataEntry.TotalScore,
            (end, score) => end.GuardBlitzCheckDataEntry.TotalScore = score
        );
        Assert.True(told.GuardBlitzScore > 0);
        Assert.Equal(told.GuardBlitzScore, told.GuardBlitzDailyMaxScore);
        Assert.Equal((uint)told.GuardBlitzScore / 25, role.Held(CurrencyType.CURRENCY_JADEITE_TOKEN));

        Assert.Equal(NotAllowed, client.Try(new CSGuardBlitzScoreAwardReq { ID = 3 }));
        role.Counts.Add("watch", 1000);
        role.Counts.Of["watch ever"] = 1000;
        Assert.Equal(0, client.Try(new CSGuardBlitzScoreAwardReq { IsAll = 1 }));
        Assert.Equal(Refused.TakenAlready, client.Try(new CSGuardBlitzScoreAwardReq { ID = 1 }));
        Assert.Equal(0, client.Try(new CSGuardBlitzChangeDifficultReq { Difficult = 2 }));

        // the upper shelf needs its key
        role.Earn(CurrencyType.CURRENCY_JADEITE_TOKEN, 60);
        uint diamonds = role.Diamond;
        Assert.Equal(0, client.Try(new CSGuardBlitzTreasuryAwardReq { ID = 1 }));
        Assert.Equal(diamonds, role.Diamond);
        Assert.Equal(Refused.TakenAlready, client.Try(new CSGuardBlitzTreasuryAwardReq { ID = 1 }));
        role.Counts.Add("goods 1051");
        Assert.Equal(0, client.Try(new CSGuardBlitzTreasuryAwardReq { ID = 1 }));
        Assert.Equal(diamonds + 40, role.Diamond);
    }

    [Fact]
    public async Task The_watch_does_not_tell_everything_anew_after_each_request()
    {
        using var world = new World();
        using var client = await world.Enter("watchman");
        var role = world.RoleOf(client);
        (role.HasEverything, role.ShownGroup) = (true, "game");
        client.Send(new CSSetPersonalSignReq { Sign = "Up here" });
        client.Until<CSNotifyGuardBlitzCfg>(); // it has just opened
        client.Try(new CSSetPersonalSignReq { Sign = "Looking" });
        client.Talk.Clear();
        client.Try(new CSSetPersonalSignReq { Sign = "Still looking" });
        Assert.InRange(client.Talk.Count, 1, 50); // it had been 466
    }

    [Fact]
    public async Task Totems_take_stamina_and_so_many_runs_a_day()
    {
        using var world = new World();
        using var client = await world.Enter("bumper");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Start(client, s_totems));
        role.HasEverything = true;
        role.Training = 900;
        role.Stamina = 60;
        role.OpenChapter = 4;
        Assert.Equal(0, Start(client, s_totems));
        Assert.Equal(56u, role.Stamina);
        var told = Fight(
            client,
            LevelLogicType.PengPengTuTengType,
            end => end.PPTTCheckDataEntry.TotalScore,
            (end, score) => end.PPTTCheckDataEntry.TotalScore = score
        );
        Assert.True(told.PPTTScore > 0);
        Assert.Equal((told.PPTTScore, 660), (told.PPTTDailyMaxScore, told.BootyAwardList.AwardItem[0].AwardItemCnt));

        role.Counts.Add("totem runs", 2);
        Assert.Equal(Refused.NoneLeft, Start(client, s_totems));
        role.Diamond = 20;
        Assert.Equal(0, client.Try(new CSBuyPPTTBattleCountReq()));
        Assert.Equal(Refused.NotEnough, client.Try(new CSBuyPPTTBattleCountReq()));
        Assert.Equal(0, Start(client, s_totems));
    }

    /// <summary>He is done with the first of a queue before the next one comes out: nobody may be left behind for that.</summary>
    [Fact]
    public void The_strongest_watchman_meets_everybody()
    {
        const int fps = 30,
            level = 108001,
            longest = 180;
        using var world = new World();
        int expected = GuardBlitzConfigMgr.Instance.GetGuardBlitzMonsterCfgList(1)!.Sum(row => row.RefreshMoneterNum);
        var start = new StartLevelParam
        {
            m_mapID = level,
            m_levelID = level,
            LevelType = LevelLogicType.GuardBlitzLevelType,
        };
        start.AddPlayerCreateParam(BattleStage.MakeHero(110001, 1000000, 1000000));
        using var battle = BattleRunner.Start(start, 5, fps)!;
        int beaten = 0;
        battle.Battle.Context.actorMgr.OnActorKillAction += (_, _, _) => beaten++;
        var watchman = new BattleRun.Player(battle);
        while (!battle.IsFinished && battle.Frame < longest * fps)
        {
            watchman.Play();
            battle.RunFrame();
        }
        Assert.Equal((true, expected), (battle.IsFinished, beaten));
    }

    /// <summary>Whether the player does anything or not.</summary>
    [Theory]
    [InlineData(108001, LevelLogicType.GuardBlitzLevelType)]
    [InlineData(109001, LevelLogicType.PengPengTuTengType)]
    public void Somebody_comes_through_where_nobody_stands_up_to_them(int level, LevelLogicType type)
    {
        const int fps = 15,
            longest = 180;
        using var world = new World();
        var start = new StartLevelParam
        {
            m_mapID = (uint)level,
            m_levelID = (uint)level,
            LevelType = type,
        };
        start.AddPlayerCreateParam(BattleStage.MakeHero(110001, 1000000, 1));
        using var battle = BattleRunner.Start(start, 5, fps)!;
        while (!battle.IsFinished && battle.Frame < longest * fps)
            battle.RunFrame();
        Assert.True(battle.IsFinished);
        Assert.True(battle.Battle.Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).Count > 0);
    }
}
