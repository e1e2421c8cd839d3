using LocalServer.Players;

namespace LocalServer.Tests;

public class TeamLivenessTests
{
    [Fact]
    public async Task What_was_won_together_since_the_fire_burns_pays_once()
    {
        const int firstTuesday = 1;
        CycleDay.Begin(firstTuesday);
        using var world = new World();
        using var client = await world.Enter("friend");
        var role = world.RoleOf(client);
        (role.Level, role.CreateTime) = (20, role.CreateTime - 3 * Clock.DaySeconds);
        world.EnterAgain(role);
        role.Did(Deed.Victory, 3);
        Assert.Equal(NotAllowed, Take(501));
        role.Did(Deed.VictoryTogether, 2);
        Assert.Equal((0, TakenAlready, 0, NotAllowed), (Take(501), Take(501), Take(502), Take(503)));

        // whoever knows everybody already can still be a friend
        ulong known = world.Server.People.Residents[0].Id;
        world.Server.People.Of(role.Id).Friends.Add(known);
        Assert.Equal((NotAllowed, 0, 0), (Take(508), client.Try(new CSFriendSendTiLiReq { RoleID = known }), Take(508)));
        Assert.Equal(0, role.Done(Deed.Friend, 0)); // achievements count those

        int Take(uint id) => client.Try(new CSGetTaskAwardReq { TaskType = 5, TaskID = id });
    }
}
