using LocalServer.Features;

namespace LocalServer.Tests;

public class WuXueTests
{
    const uint Pages = 221101,
        RainStep = 7,
        NeverBack = 11,
        Sentence = 1,
        Palm = 2,
        Fist = 3,
        Bells = 6;

    [Fact]
    public async Task Arts_are_learnt_from_pages_raised_with_the_hero_and_taken_into_fights()
    {
        using var world = new World();
        using var client = await world.Enter("fist");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Learn(RainStep));
        (role.Level, role.Gold) = (8, 100000);
        Assert.Equal(NotEnough, Learn(RainStep));
        role.Items[Pages] = 200;
        Assert.Equal((0, TakenAlready, 198), (Learn(RainStep), Learn(RainStep), role.Items[Pages]));
        // its second level comes at 7, its third at 13
        Assert.Equal((0, NotAllowed, 2u), (Raise(RainStep), Raise(RainStep), role.Arts[RainStep]));

        Assert.Equal((0, 0, NotAllowed, 0, 0), (Learn(Sentence), Learn(Palm), Learn(Bells), Learn(Fist), Learn(Bells)));
        Assert.Equal((0, 0, NotAllowed), (Place(Bells, 1), Place(Bells, 2), Place(RainStep, 1)));
        Assert.Equal([(2, Bells)], role.Moves.Select(move => ((int)move.Key, move.Value)));

        Assert.Equal(0, Learn(NeverBack));
        Assert.Equal(0, client.Start(1));
        Assert.Equal([5007u], role.Run!.Skills);
        var fighter = RoleBlocks.Fighter(role, role.Run!, world.Server.Tables).PlayerData.BaseData;
        Assert.Equal((1, 12151, 4), (fighter.ZhaoShiSkillCount, fighter.ZhaoShiSkillList[0].SkillID, fighter.ZhaoShiTotalCount));

        int Learn(uint art) => client.Try(new CSStudyWuXueReq { WuXueID = art });
        int Raise(uint art) => client.Try(new CSUpWuXueLvReq { WuXueID = art });
        int Place(uint art, byte place) => client.Try(new CSInstallWuXueReq { WuXueID = art, Pos = place });
    }
}
