using LocalServer.Players;

namespace LocalServer.Tests;

public class SevenDayTests
{
    [Fact]
    public async Task Goals_count_from_the_first_day_and_wait_for_theirs()
    {
        using var world = new World();
        using var client = await world.Enter("teadrinker");
        var role = world.RoleOf(client);
        role.Did(Deed.Battle, 100); // before the week began
        Assert.Equal(NotRunning, Goal(11, 1));
        Come(8);
        Assert.Equal((NotAllowed, NotAllowed), (Goal(11, 1), Goal(11, 9)));
        role.Did(Deed.Battle, 12);
        Assert.Equal((0, TakenAlready, NotAllowed), (Goal(11, 1), Goal(11, 1), Goal(21, 4)));
        Come(9);
        Assert.Equal(0, Goal(21, 4));

        // four goals open the first box; eighteen bring the fox home
        role.Level = 27;
        Assert.Equal((NotAllowed, 0), (Box(4), Goal(11, 4)));
        role.Did(Deed.Victory, 3);
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Box(4), Box(4), Box(5), Box(18)));
        Come(14);
        role.Did(Deed.Battle, 40);
        role.Did(Deed.Victory, 30);
        role.Did(Deed.SpendStamina, 700);
        role.Did(Deed.Box, 10);
        role.Did(Deed.SpendGold, 120000);
        int pets = role.Pets.Count;
        Assert.Equal((0, pets + 1), (Box(18), role.Pets.Count));
        Assert.Contains(role.Pets, pet => pet.Id == 5);
        Come(15);
        Assert.Equal(Over, Box(8));

        void Come(int day)
        {
            Clock.Ahead = (day - 1) * Clock.DaySeconds;
            world.EnterAgain(role);
        }

        int Goal(uint task, uint sub) => client.Try(new CSDrawnCarnivalTaskAwardReq { TaskID = task, TaskSubID = sub });
        int Box(int count) => client.Try(new CSDrawnCarnivalTaskCntAwardReq { TaskCnt = count });
    }

    [Fact]
    public async Task The_stall_sells_each_day_s_things_as_often_as_it_says()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        role.CreateTime = Clock.BeginOf(Clock.Day - 7);
        role.Diamond = 0;
        Assert.Equal(
            (0, NoneLeft, NotEnough, NotAllowed, NotAllowed),
            (Buy(12, 101), Buy(12, 101), Buy(12, 102), Buy(22, 201), Buy(12, 999))
        );
        role.Diamond = 100;
        Assert.Equal((0, 0, NoneLeft, 40u), (Buy(12, 102), Buy(12, 102), Buy(12, 102), role.Diamond));

        int Buy(uint task, int gift) => client.Try(new CSBuyCarnivalGiftReq { TaskID = task, GiftID = gift });
    }
}
