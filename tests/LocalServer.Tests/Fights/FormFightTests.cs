namespace LocalServer.Tests;

/// <summary>Another form goes into the fight with its skills, once in a chapter.</summary>
public class FormFightTests
{
    [Fact]
    public async Task A_form_is_taken_once_in_a_chapter()
    {
        const int Crow = 1,
            Feathers = 211001;
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        void Do(string line)
        {
            client.Send(new CSGMReq { input = line });
            Assert.StartsWith("done", client.Until<CSGMRes>().msg);
        }
        Do($"additem {Feathers} 10");
        Do("train 400");
        Assert.Equal(0, client.Ask<CSActivateBianShenRes>(new CSActivateBianShenReq { BianShenType = Crow }).Result.Ret);
        Assert.Equal(
            0,
            client.Ask<CSActivateBianShenSkillRes>(new CSActivateBianShenSkillReq { BianShenType = Crow, SkillPos = 1 }).Result.Ret
        );
        Assert.Equal(0, client.Ask<CSWearBianShenRes>(new CSWearBianShenReq { BianShenType = Crow }).Result.Ret);

        Assert.Equal(0, client.Start(1));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        var hero = stage.PlayerData[0].PlayerData;
        Assert.Equal(
            (1, Crow, 111u, 1),
            (
                hero.BaseData.BianShenCount,
                hero.BaseData.BianShenList[0].BianShenType,
                hero.BaseData.BianShenList[0].BianShenSkillList[0],
                hero.ActorRunData.BianShenList[0].LeftBianShenCount
            )
        );
        var fight = StageFight.Win(stage, form: Crow);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        Assert.Equal(0, client.Until<CSLevelNotifyEnterStage>().PlayerData[0].PlayerData.ActorRunData.BianShenList[0].LeftBianShenCount);
    }
}
