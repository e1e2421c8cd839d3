using LocalServer.Players;

namespace LocalServer.Tests;

public class MiniGameTests
{
    const uint Ponds = 3,
        Towers = 6;

    [Fact]
    public async Task Stages_open_one_after_the_other_and_pay_once()
    {
        using var world = new World();
        using var client = await world.Enter("gamester");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Start(1));
        role.Level = 5;
        Assert.Equal((Locked, NotAllowed, NotAllowed), (Start(2), Start(11), Start(1, game: Towers)));
        Assert.Equal(WrongState, Finish(1)); // nobody wins what he has not begun
        uint before = role.Gold;
        Assert.Equal((0, 0, before), (Start(1), Finish(1, won: false), role.Gold));
        Assert.Equal((0, 0, WrongState), (Start(1), Finish(1), Finish(1)));
        Assert.Equal(before + 120, role.Gold);
        Assert.Equal((0, 0, before + 120), (Start(1), Finish(1), role.Gold));
        Assert.Equal((0, WrongState), (Start(2), Finish(3)));

        Assert.Equal(NotAllowed, Claim(3));
        foreach (uint stage in (uint[])[2, 3])
            Assert.Equal((0, 0), (Start(stage), Finish(stage)));
        Assert.Equal((0, TakenAlready, NotAllowed), (Claim(3), Claim(3), Claim(6)));
        client.Send(new CSMiniGameClickReq());
        var state = client.Until<CSNotifyMiniGameData>();
        Assert.Equal((1, 3u, 1u), (state.IsClick, state.ChapterList[0].PassStageCnt, state.ChapterList[0].ProgressAwardCnt));

        // the second map waits for the whole first one
        Assert.Equal(Locked, Start(1, chapter: 2));
        for (uint stage = 4; stage <= 10; stage++)
            Assert.Equal((0, 0), (Start(stage), Finish(stage)));
        Assert.Equal(0, Start(1, chapter: 2));

        // tomorrow is another game, and what was begun today may still be won
        role.CreateTime -= Clock.DaySeconds;
        Assert.Equal((0, NotAllowed, 0), (Finish(1, chapter: 2), Start(1), Start(1, game: Towers)));

        int Start(uint stage, uint chapter = 1, uint game = Ponds) =>
            client.Try(
                new CSStartMiniGameStageReq
                {
                    GameType = game,
                    ChapterID = chapter,
                    Stage = stage,
                }
            );
        int Finish(uint stage, uint chapter = 1, bool won = true) =>
            client.Try(
                new CSFinMiniGameStageReq
                {
                    GameType = Ponds,
                    ChapterID = chapter,
                    Stage = stage,
                    Status = (byte)(won ? 1 : 0),
                }
            );
        int Claim(uint progress) => client.Try(new CSRecvMiniGameAwardReq { ChapterID = 1, StageProgress = progress });
    }
}
