using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class XiaKeRoadTests
{
    /// <summary>A chapter brings honour three times a day, and a day no more than its sum.</summary>
    [Fact]
    public async Task Honour_has_its_limits_and_begins_anew_each_day()
    {
        using var world = new World();
        using var client = await world.Enter("wayfarer");
        var role = world.RoleOf(client);
        var player = world.Server.Sessions.Present(role.Uin)!;
        Assert.Empty(XiaKeRoad.For(player, Chapter(12))); // the road is not open yet
        (role.Level, role.HasEverything, role.OpenChapter) = (40, true, 12);
        Assert.Equal([2, 2, 2, 0], Enumerable.Range(0, 4).Select(_ => Pass(1)));
        Assert.Equal(60 - 6, Enumerable.Range(0, 40).Sum(at => Pass(12 - at % 10)));
        role.Counts.Day--;
        Assert.Equal(8, Pass(12));
        Assert.Equal(24, XiaKeRoad.For(player, Chapter(12), isForOthers: true).Single().AwardItemCnt);

        Assert.Equal(0, client.Try(new CSSetXiaKeStateReq { IsXiaKe = 1 }));
        world.Restart();
        using var again = await world.Enter("wayfarer");
        int roads = again.Until<CSNotifyXiaKeChapterConfig>().CfgCnt;
        var told = again.Until<CSNotifyXiaKeChapterData>();
        Assert.Equal((1, 32u), (told.IsXiaKe, told.DailyXiaKeValue));

        // a new road is there as soon as it opens
        world.RoleOf(again).RecordOf(1).BestStage = 99;
        world.Server.Sessions.Present(role.Uin)!.PushChanges();
        Assert.Equal(roads + 1, again.Until<CSNotifyXiaKeChapterConfig>().CfgCnt);

        ChapterConfig Chapter(int id) => Story.Row(world.Server.Tables, id, 1)!;
        int Pass(int id) => XiaKeRoad.For(player, Chapter(id)).Sum(award => award.AwardItemCnt);
    }
}
