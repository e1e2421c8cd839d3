using BattleCore;
using BattleReplay;
using LocalServer.Features;

namespace LocalServer.Tests;

public class FreeReliveTests
{
    const int RisesOnceAStage = 6922,
        Deadly = 1; // by some seeds nobody touches him

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_stage_won_by_who_may_rise_again_counts_whether_he_fell_or_not(bool falls)
    {
        using var world = new World();
        using var client = await world.Enter("lamp");
        var role = world.RoleOf(client);
        role.Training = 300;
        var row = world.Server.Tables.Rows<SealAwakeConfig>().Single(row => row.SkillID == RisesOnceAStage);
        role.Seals[row.SealID] = new() { Awakening = row.AwakeLevel, Talents = [row.TalentID] };
        Assert.Equal(0, client.Start(1));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        if (falls)
        {
            role.Run!.Hp = role.Run.StartHp = 5; // he comes out of the last stage nearly dead
            role.Run.Seed = Deadly;
            client.Ask<CSStartChapterRes>(new CSContinueChapterReq());
            stage = client.Until<CSLevelNotifyEnterStage>();
        }
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = Win(stage, falls) }).Result.Ret);
    }

    /// <param name="falls">He stands still until he has fallen.</param>
    static CSLevelFinStageClientData Win(CSLevelNotifyEnterStage stage, bool falls)
    {
        var start = BattleHelper.CreateBattleParam(BattleModes.Begin(stage, ChapterType.CHAPTER_TYPE_NORMAL));
        start.m_needRecordInputSet = true;
        using var battle = BattleRunner.Start(start, stage.RandSeed, 30, stage.MonsterWeakenHpRatio)!;
        var player = new BattleRun.Player(battle);
        var hero = battle.Battle.Context.actorMgr.GetPlayerEntityList()[0];
        while (!battle.IsFinished && battle.Frame < 9000)
        {
            if (falls && hero.ActorData.TotalReliveCnt == 0)
                BattleRun.Player.Choose(battle);
            else
                player.Play();
            battle.RunFrame();
        }
        Assert.True(battle.IsFinished);
        Assert.Equal(falls ? 1 : 0, hero.ActorData.TotalReliveCnt);
        var data = new CSLevelFinStageClientData { BattleVersion = StageFight.Version };
        Assert.True(BattleRecord.Fill(battle.Battle, start, data));
        return data;
    }
}
