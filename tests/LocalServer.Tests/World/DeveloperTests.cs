using LocalServer.Players;

namespace LocalServer.Tests;

public class DeveloperTests
{
    static string Do(Client client, string line)
    {
        client.Send(new CSGMReq { input = line });
        return client.Until<CSGMRes>().msg;
    }

    [Fact]
    public async Task One_line_brings_a_role_to_any_day_of_the_plan()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        foreach (var (day, level, chapter) in new[] { (1, 8, 7), (7, 19, 9), (30, 42, 12) })
        {
            Assert.Equal($"done: day {day}", Do(client, $"day {day}"));
            Assert.Equal((day, level, chapter), (role.Age, role.Level, role.OpenChapter));
        }
        Assert.Equal("unknown: day x", Do(client, "day x"));
    }

    [Fact]
    public async Task Deeds_can_be_counted_without_doing_them()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        Assert.Equal(
            ("done: did battle 5", "done: did Battle", "unknown: did nothing", "unknown: did"),
            (Do(client, "did battle 5"), Do(client, "did Battle"), Do(client, "did nothing"), Do(client, "did"))
        );
        Assert.Equal(6, role.Done(Deed.Battle, 0));
    }

    [Fact]
    public async Task Time_can_be_put_forward_and_back()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        int age = world.RoleOf(client).Age;
        try
        {
            Do(client, "nextday");
            Assert.Equal(age + 1, world.RoleOf(client).Age);
        }
        finally
        {
            Do(client, "settime");
        }
        Assert.Equal((age, 0), (world.RoleOf(client).Age, Clock.Ahead));
    }
}
