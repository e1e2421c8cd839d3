using System.Diagnostics;
using LocalServer.Features;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>All that a login brings, with every event of a day on.</summary>
public class EntryTests(ITestOutputHelper output)
{
    [Fact]
    public async Task An_entry_tells_nothing_twice()
    {
        using var world = new World();
        using (var first = await world.Enter("regular"))
            Plan.Bring(world.RoleOf(first), world.Server.Tables, 30);
        using var client = await world.Enter("regular");
        var role = world.RoleOf(client);
        var player = world.Server.Sessions.Of(role.Uin);
        var clock = Stopwatch.StartNew();
        const int times = 20;
        for (int i = 0; i < times; i++)
            world.EnterAgain(role);
        output.WriteLine($"an entry takes {clock.Elapsed.TotalMilliseconds / times:0.0} ms");
        const int month = 28;
        for (int day = 0; day < month; day++, Clock.Ahead += Clock.DaySeconds)
        {
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
            int heard = client.Talk.Count;
            world.EnterAgain(role);
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
            var told = client.Talk.Skip(heard).CountBy(id => id).ToList();
            output.WriteLine($"day {day}: {told.Sum(one => one.Value)} messages");
            Assert.Empty(told.Where(one => one.Value > 1).Select(one => $"day {day}: {one.Key} x {one.Value}"));
        }
    }
}
