using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Some events stay for a day after their end: whatever was won there can still be used.</summary>
public class LingeringTests
{
    static async Task<(Client, Role)> Enter(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.OldHand(client, days: 7);
        return (client, role);
    }

    [Fact]
    public async Task The_drums_take_the_last_tickets()
    {
        const int thirdMonday = 14,
            missed = 6;
        CycleDay.Begin(thirdMonday);
        using var world = new World();
        var (client, role) = await Enter(world, "drummer");
        using var _ = client;
        role.Diamond = 20;
        Assert.Equal(
            (0, 0),
            (
                client.Try(new CSTribalCarnivalSuppSignReq { LoginDay = missed }),
                client.Try(new CSTribalCarnivalRecvSignReq { LoginDay = missed })
            )
        );
        Assert.Equal(0, client.Try(new CSTribalCarnivalLotteryReq { LotteryCnt = 1 }));
    }

    [Fact]
    public async Task The_watch_still_shows_what_its_tokens_buy()
    {
        const int thirdSunday = 20;
        CycleDay.Begin(thirdSunday);
        using var world = new World();
        var (client, role) = await Enter(world, "watchman");
        using var _ = client;
        Assert.True(client.Until<CSNotifyGuardBlitzCfg>().TreasuryAwardCnt > 0);
        role.Earn(CurrencyType.CURRENCY_JADEITE_TOKEN, 60);
        Assert.Equal((0, 0), (client.Try(new CSGuardBlitzClickReq()), client.Try(new CSGuardBlitzTreasuryAwardReq { ID = 1 })));

        // those of an earlier watch buy nothing
        role.Counts.Of["watch since"] -= Clock.DaySeconds;
        client.Try(new CSGuardBlitzClickReq());
        Assert.Equal(0u, role.Held(CurrencyType.CURRENCY_JADEITE_TOKEN));
    }

    /// <summary>Else its entrance, which is gone, would be back as soon as one is done.</summary>
    [Fact]
    public async Task A_harvest_that_is_over_sets_no_tasks_for_the_day()
    {
        const int secondMonday = 7,
            ofDay = (int)ActivityTaskType.HarvestOffering;
        CycleDay.Begin(secondMonday);
        using var world = new World();
        var (client, role) = await Enter(world, "sleeper");
        using var _ = client;
        foreach (var deed in Enum.GetValues<Deed>())
            role.Did(deed, 1000);
        Assert.Equal(NotAllowed, client.Try(new CSGetAllTaskAwardReq { TaskType = ofDay }));
    }

    [Fact]
    public async Task Tasks_of_the_caves_still_pay()
    {
        const int firstSunday = 6,
            errand = 5401;
        CycleDay.Begin(firstSunday);
        using var world = new World();
        var (client, role) = await Enter(world, "digger");
        using var _ = client;
        foreach (var deed in Enum.GetValues<Deed>())
            role.Did(deed, 1000);
        Assert.Equal(0, client.Try(new CSCaveTreasureTaskFinishReq { TaskID = errand }));
    }
}
