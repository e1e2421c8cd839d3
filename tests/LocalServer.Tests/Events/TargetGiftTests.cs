using LocalServer.Players;

namespace LocalServer.Tests;

public class TargetGiftTests
{
    const uint Small = 501,
        Larger = 502,
        Soup = 521;

    [Fact]
    public async Task A_goal_brings_its_gift_for_a_while_and_the_highest_of_several()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        role.Items[200301] = 30;
        Assert.Equal(NotRunning, Buy(Small));
        role.Level = 21;
        // the next answer looks at what he has become
        Assert.Equal((NotRunning, NotRunning, 0, NotRunning), (Buy(Larger), Buy(Small), Buy(Larger), Buy(Larger)));
        role.Level = 30;
        Buy(Small);
        Clock.Ahead += 2 * Clock.DaySeconds;
        Assert.Equal(NotRunning, Buy(503));

        int Buy(uint goods) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods });
    }

    [Fact]
    public async Task Who_fails_again_at_his_newest_chapter_is_consoled_now_and_then()
    {
        using var world = new World();
        using var client = await world.Enter("loser");
        var role = world.RoleOf(client);
        (role.Items[200301], role.Level, role.OpenChapter) = (30, 10, 4);
        Lose();
        Assert.Equal(NotRunning, Buy());
        Lose();
        Buy();
        Assert.Equal((0, NotRunning), (Buy(), Buy()));
        Lose();
        Assert.Equal((NotRunning, NotRunning), (Buy(), Buy()));
        Clock.Ahead += 3 * Clock.DaySeconds;
        Lose();
        Assert.Equal(0, Buy()); // offered as soon as the new day has begun

        void Lose()
        {
            role.RecordOf(4).Battles++;
            role.Result = new(4, 1, false, 0, 0, []);
        }
        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = Soup });
    }
}
