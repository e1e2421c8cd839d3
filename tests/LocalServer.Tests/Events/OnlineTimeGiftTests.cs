using LocalServer.Players;

namespace LocalServer.Tests;

public class OnlineTimeGiftTests
{
    [Fact]
    public async Task Gifts_open_while_one_stays_and_are_taken_in_order()
    {
        using var world = new World();
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + 3600; // an hour that no midnight cuts
        using var client = await world.Enter("visitor");
        Assert.Equal((0, TakenAlready, NotAllowed), (Take(1), Take(1), Take(2)));
        Clock.Ahead += 9 * 60;
        var state = client.Ask<CSNewbieOnlineActDataRes>(new CSNewbieOnlineActDataReq());
        Assert.Equal((3u, 1u), (state.UnLockCnt, state.RecvCnt));
        Assert.InRange(state.Countdown, 300u, 360u);
        Assert.Equal((NotAllowed, 0, 0, NotAllowed, NotAllowed), (Take(3), Take(2), Take(3), Take(4), Take(99)));

        // each day begins anew, and after the third there are none
        Clock.Ahead += Clock.DaySeconds - 1800;
        Assert.Equal(0, Take(1));
        Clock.Ahead += 3 * Clock.DaySeconds;
        Assert.Equal(NotRunning, Take(1));

        int Take(uint gift) => client.Try(new CSNewbieOnlineActRecvReq { DangWei = gift });
    }

    [Fact]
    public async Task Time_spent_elsewhere_does_not_count()
    {
        using var world = new World();
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + 3600;
        using (await world.Enter("goer"))
            Clock.Ahead += 240;
        Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.AllPresent().Length == 0, 10000));
        Clock.Ahead += 3000;
        using var client = await world.Enter("goer");
        Assert.Equal(2u, client.Ask<CSNewbieOnlineActDataRes>(new CSNewbieOnlineActDataReq()).UnLockCnt);
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task Time_counts_on_after_the_game_was_closed(bool saysGoodbye)
    {
        using var world = new World();
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + 3600;
        using (var client = await world.Enter("goer"))
        {
            Clock.Ahead += 240;
            if (saysGoodbye)
                client.Ask<CSActLogoutRes>(new CSActLogoutReq());
        }
        world.Restart();
        using var again = await world.Enter("goer");
        Assert.Equal(2u, again.Ask<CSNewbieOnlineActDataRes>(new CSNewbieOnlineActDataReq()).UnLockCnt);
    }
}
