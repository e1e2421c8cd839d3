namespace LocalServer.Tests;

public class LevelEmojiTests
{
    [Fact]
    public async Task Faces_are_bought_once_and_lie_in_one_slot()
    {
        using var world = new World();
        using var client = await world.Enter("faces");
        var faces = client.Until<CSNotifyGifData>().GifList;
        Assert.Equal((1, 0), (faces.Single(face => face.GifID == 4).IsActive, faces.Single(face => face.GifID == 5).IsActive));

        Assert.Equal(Locked, Equip(5, 0));
        Assert.Equal(0, client.Ask<CSUnlockGifRes>(new CSUnlockGifReq { GifID = 5 }).Result.Ret); // 60 of 100 diamonds
        Assert.Equal(TakenAlready, client.Ask<CSUnlockGifRes>(new CSUnlockGifReq { GifID = 5 }).Result.Ret);
        Assert.Equal(NotEnough, client.Ask<CSUnlockGifRes>(new CSUnlockGifReq { GifID = 6 }).Result.Ret);
        Assert.Equal(Locked, client.Ask<CSUnlockGifRes>(new CSUnlockGifReq { GifID = 9 }).Result.Ret); // comes with a chapter

        Assert.Equal((0, 0, Failed, Failed), (Equip(5, 7), Equip(5, 1), Equip(5, 8), Equip(99, 0)));
        world.Restart();
        using var again = await world.Enter("faces");
        var mine = again.Until<CSNotifyGifData>().GifList;
        Assert.Equal(
            (1, 1, 1),
            (
                mine.Single(face => face.GifID == 5).IsActive,
                mine.Single(face => face.GifID == 5).IsEquip,
                mine.Single(face => face.GifID == 5).Location
            )
        );
        Assert.Equal(0, mine.Single(face => face.GifID == 2).IsEquip); // lay there before

        int Equip(int face, int slot) => client.Ask<CSEquipGifRes>(new CSEquipGifReq { GifID = face, Location = slot }).Result.Ret;
    }

    [Fact]
    public async Task A_face_that_comes_with_a_chapter_is_there_at_once()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        client.Send(new CSGMReq { input = "finchapter 3" });
        client.Until<CSNotifyGifData>(told => told.GifList.Any(face => face is { GifID: 9, IsActive: 1 }));
    }
}
