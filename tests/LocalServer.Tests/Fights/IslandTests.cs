using BattleCore;

namespace LocalServer.Tests;

public class IslandTests
{
    /// <summary>The tide of a run that reaches the shore.</summary>
    const int Won = 7919,
        LastChapter = 12,
        OfLastChapter = 210601;

    static readonly ChapterInfo s_island = new() { ChapterID = 12001, Difficult = 1 };

    /// <summary>All heroes are alike there. A run ends by itself, counts what the band has beaten, and is one of few a day.</summary>
    [Fact]
    public async Task Runs_are_counted_and_paid_by_their_points()
    {
        using var world = new World();
        using var client = await world.Enter("runner");
        var role = world.RoleOf(client);
        Assert.Equal(NotRunning, Start());
        role.HasEverything = true;
        role.Level = 40;
        role.Training = 5000;
        role.OpenChapter = LastChapter;
        foreach (int chapter in Enumerable.Range(1, LastChapter))
            role.RecordOf(chapter, 1).BestStage = 100;

        Assert.Equal(0, Start());
        client.Until<CSLevelNotifyEnterStage>();
        role.Run!.Seed = Won;
        client.Send(new CSForceEnterStageReq());
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((3, 30), (stage.PlayerData[0].PlayerData.AttrData.MaxHP, stage.PlayerData[0].PlayerData.AttrData.Damage));
        var run = StageFight.Win(stage, type: LevelLogicType.IslandAdventure);
        var own = run.PlayerRunCheckData.PlayerRunData[0].HDMXCheckDataEntry;
        int score = own.TotalScore;
        Assert.True(score > 100);
        own.TotalScore += 1000;
        Assert.Equal(WrongState, client.Try(new CSLevelFinStageReq { ClientData = run }));
        own.TotalScore = score;
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = run }).Result.Ret);
        var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((score, score, 1), (end.HDMXScore, end.HDMXDailyMaxScore, end.IsFinChapter));
        Assert.Contains(end.BootyAwardList.AwardItem, award => award.AwardItemID == OfLastChapter);
        Assert.Equal((0, TakenAlready, NotAllowed), (Claim(1), Claim(1), Claim(6)));

        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(0, Start());
            client.Ask<CSFinChapterRes>(new CSFinChapterReq()); // he turns round
        }
        Assert.Equal(NoneLeft, Start());
        role.Earn(CurrencyType.CURRENCY_DIAMOND, 100);
        Assert.Equal((0, 0), (client.Try(new CSBuyIslandAdventureCntReq()), Start()));

        int Start() => client.Start(s_island);
        int Claim(uint id) => client.Try(new CSIslandAdventureScoreAwardReq { ID = id });
    }
}
