namespace LocalServer.Tests;

public class ProfileTests
{
    [Fact]
    public async Task A_motto_is_kept_and_a_gift_code_pays_once()
    {
        using var world = new World();
        using (var client = await world.Enter("poet"))
        {
            Assert.Equal(
                (0, true, true),
                (
                    client.Try(new CSSetPersonalSignReq { Sign = "  灯先于星  " }),
                    client.Try(new CSSetPersonalSignReq { Sign = " \n " }) != 0,
                    client.Try(new CSSetPersonalSignReq { Sign = new('灯', 26) }) != 0
                )
            );
            uint gold = world.RoleOf(client).Gold;
            Assert.Equal(
                (0, TakenAlready, true),
                (
                    client.Try(new CSGetChannelGiftReq { Seq = "firefly2026" }),
                    client.Try(new CSGetChannelGiftReq { Seq = "FIREFLY2026" }),
                    client.Try(new CSGetChannelGiftReq { Seq = "FIREFLY" }) != 0
                )
            );
            Assert.Equal(gold + 5000, world.RoleOf(client).Gold);
        }
        world.Restart();
        using var again = await world.Enter("poet");
        Assert.Equal(("灯先于星", TakenAlready), (again.Role.BaseData.Sign, again.Try(new CSGetChannelGiftReq { Seq = "firefly2026" })));
    }

    [Fact]
    public async Task Residents_have_come_as_far_in_the_story_as_their_level_says()
    {
        using var world = new World();
        using var client = await world.Enter("reader");
        int[] chapters =
        [
            .. world
                .Server.People.Residents.OrderBy(resident => resident.Level)
                .Select(resident =>
                    client.Ask<CSRoleDetailRes>(new CSRoleDetailReq { RoleID = resident.Id }).RoleData.LevelData.UnlockList[0].ChapterID
                ),
        ];
        Assert.Equal(chapters.Order(), chapters);
        Assert.True(chapters[^1] > 5, $"the ablest stands in chapter {chapters[^1]}");
        Assert.Equal(
            chapters.Length,
            client
                .Ask<CSGetPlayerRankRes>(
                    new CSGetPlayerRankReq { RankTypeID = (int)CSRankIDCommonList.RANKID_PLAYER_GUANKA_EASY, TopCnt = 50 }
                )
                .RankList.Count
        );
    }
}
