using BattleCore;
using BattleReplay;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class MiJingTests
{
    static readonly ChapterInfo s_realm = new() { ChapterID = 5001, Difficult = 1 };

    [Fact]
    public async Task Points_and_skills_go_from_stage_to_stage_and_are_paid_at_the_end()
    {
        using var world = new World();
        using var client = await world.Enter("fogwalker");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Start());
        (role.HasEverything, role.Level, role.Training) = (true, 10, 900);

        Assert.Equal(0, Start());
        var stage = client.Until<CSLevelNotifyEnterStage>();
        var fight = StageFight.Win(stage, type: LevelLogicType.MiJingLevelType);
        var honest = fight.PlayerRunCheckData.PlayerRunData[0].MiJingData.MiJingScore;
        fight.PlayerRunCheckData.PlayerRunData[0].MiJingData.MiJingScore += 1000;
        Assert.Equal(WrongState, Finish(fight));
        fight.PlayerRunCheckData.PlayerRunData[0].MiJingData.MiJingScore = honest;
        // by other rules nobody would stand there
        fight.StartParam.BattleType = (int)LevelLogicType.ForeverLevel;
        Assert.Equal(0, Finish(fight));
        Assert.Equal((true, 10, honest), (role.Run!.IsStageWon, role.Run.Realm!.Wave, role.Run.Realm.Score));

        Assert.Equal(0, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
        stage = client.Until<CSLevelNotifyEnterStage>();
        var next = stage.PlayerData[0].PlayerData.ActorRunData.MiJingData;
        Assert.Equal((10, honest, role.Run.Realm.Skills.Count), (next.MiJingMaxWave, next.MiJingScore, next.SubSkillCount));
        Assert.True(next.SubSkillCount > 0 && next.MiJingPlayerLevel == next.SubSkillCount + 1);

        // who leaves keeps what he has made by then
        var left = StageFight.Win(stage, seconds: 17, type: LevelLogicType.MiJingLevelType);
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = left }).Result.Ret);
        Assert.True(role.Run.Realm.Score > honest);
        honest = role.Run.Realm.Score;
        var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((honest, (uint)honest, 1), (end.MiJingScore, role.RealmBest, end.Stage));
        Assert.True(role.Held(CurrencyType.CURRENCY_MIJING_SCORE) > 0);

        Assert.Equal(0, client.Try(new CSMiJingSaoDangReq()));
        Assert.Equal(Refused.NoneLeft, client.Try(new CSMiJingSaoDangReq()));
        Assert.Equal(Refused.NoneLeft, Start());

        int Start() => client.Start(s_realm);
        int Finish(CSLevelFinStageClientData data) =>
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = data }).Result.Ret;
    }

    [Fact]
    public async Task Whoever_came_farthest_gets_a_letter_the_next_day()
    {
        using var world = new World();
        using (var client = await world.Enter("fogwalker"))
        {
            var role = world.RoleOf(client);
            role.RealmScores = new() { [Clock.Day - 1] = 90000 };
            world.Server.Accounts.Save(role);
        }
        world.Restart();
        using var again = await world.Enter("fogwalker");
        Assert.Equal([5601u], world.RoleOf(again).Letters.Keys.Where(id => id is > 5600 and < 5700));
        Assert.Equal(1, again.Until<CSMiJingRankAwardConfigNotify>().ConfigList[0].MaxRank);
    }

    /// <summary>Monsters come and fall in every second: a moment later the battle would look different.</summary>
    [Theory]
    [InlineData(75)]
    [InlineData(150)]
    public void Whoever_leaves_is_found_where_he_left(uint frames)
    {
        const int fps = 15;
        using var world = new World();
        var start = new StartLevelParam
        {
            m_mapID = 105001,
            m_levelID = 105001,
            LevelType = LevelLogicType.MiJingLevelType,
            m_needRecordInputSet = true,
        };
        start.AddPlayerCreateParam(BattleStage.MakeHero(110001, 10000, 900));
        var told = new CSLevelFinStageClientData { BattleVersion = StageFight.Version };
        using (var battle = BattleRunner.Start(start, 5, fps)!)
        {
            var player = new BattleRun.Player(battle);
            while (battle.Frame < frames)
            {
                player.Play();
                battle.RunFrame();
            }
            Assert.True(BattleRecord.Fill(battle.Battle, start, told));
        }
        Assert.Equal(CSBattleCheckResult.CS_BATTLE_CHECK_BATTLE_NOT_FIN, ReplayCheck.Run(told, StageFight.Version, out _));
    }
}
