using System.Globalization;
using LocalServer.Features;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>
/// What all events of a month together give for nothing. A normal player asks for everything that an event answers, without a coin in his
/// pocket: what is granted all the same is free.
/// </summary>
public class EventSumTests(ITestOutputHelper output)
{
    /// <summary>More at once is the grand prize of a draw, which hardly anybody gets without paying.</summary>
    const int Luck = 100;
    const int Month = 28,
        Age = 30,
        MostRounds = 40;

    /// <summary>A day of a normal player, by which tasks are done.</summary>
    static readonly (Deed Deed, int Count)[] s_day =
    [
        (Deed.Battle, 22),
        (Deed.Victory, 20),
        (Deed.VictoryTogether, 3),
        (Deed.SignIn, 1),
        (Deed.Box, 3),
        (Deed.Purchase, 4),
        (Deed.SpendGold, 35000),
        (Deed.SpendDiamonds, 170),
        (Deed.SpendStamina, 120),
        (Deed.FeedPets, 5),
    ];

    /// <summary>These have sums of their own in the plan.</summary>
    static readonly Type[] s_others = [typeof(Adverts), typeof(SignIn), typeof(DailyTasks), typeof(Shares), typeof(Boxes)];

    /// <summary>Those of the day, and of the brave road, which is walked once in a life.</summary>
    static readonly string[] s_otherTasks = ["ActivityTasks 1", "ActivityTasks 2", "ActivityTasks 6"];
    const uint Voucher = 200301;

    [Fact]
    public async Task Events_give_as_much_for_nothing_as_is_planned()
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("beggar");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        var requests = Requests().ToList();
        Dictionary<string, (double Diamonds, double Worth)> sums = [];
        SortedSet<string> unknown = [],
            mute = [];
        // a month like any other
        while (
            tables
                .Rows<CalendarConfig>()
                .Where(row => row.Feast != 0)
                .Any(row => Enumerable.Range(Clock.Day, Month).Any(day => Features.Calendar.Run(row, day, 0) != null))
        )
            Clock.Ahead += Month * Clock.DaySeconds;
        for (int day = 0; day < Month; day++, Clock.Ahead += Clock.DaySeconds)
        {
            Plan.Bring(role, tables, Age);
            foreach (var (deed, count) in s_day)
                role.Did(deed, count);
            world.EnterAgain(role);
            var names = Asked.Names(client);
            double diamonds = 0;
            var running = Features.Calendar.Running(role, world.Server);
            foreach (var (feature, request, _) in requests.Where(one => one.Activities.Overlaps(running)))
            foreach (var asked in Asked.With(request, names))
                for (int round = 0; round < MostRounds; round++)
                {
                    role.Diamond = 0;
                    role.Gold = 0;
                    role.Stamina = 0;
                    role.Items[Voucher] = 0;
                    var before = Wealth(role);
                    if (!Granted(client, asked, mute))
                        break;
                    var (gain, worth) = Worth(before, Wealth(role), unknown);
                    if (gain == 0 && worth == 0)
                        break;
                    if (gain > Luck)
                        continue;
                    string whose = asked is CSGetTaskAwardReq or CSGetAllTaskAwardReq
                        ? $"{feature} {(asked as CSGetTaskAwardReq)?.TaskType ?? ((CSGetAllTaskAwardReq)asked).TaskType}"
                        : feature;
                    if (s_otherTasks.Contains(whose))
                        continue;
                    var (had, value) = sums.GetValueOrDefault(whose);
                    sums[whose] = (had + gain, value + worth);
                    diamonds += gain;
                }
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"day {day + 1, 2}: {diamonds, 6:0} diamonds"));
        }
        foreach (var (feature, (gain, worth)) in sums.OrderByDescending(sum => sum.Value.Diamonds))
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{feature, -36} a day {gain / Month, 6:0.0} diamonds, worth {worth / Month, 6:0.0} in all"
                )
            );
        output.WriteLine($"without a price: {string.Join(", ", unknown)}");
        double mean = sums.Values.Sum(sum => sum.Diamonds) / Month;
        output.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"all events together: {mean:0.0} diamonds a day, worth {sums.Values.Sum(sum => sum.Worth) / Month:0}"
            )
        );
        Assert.Empty(mute);
        Assert.InRange(mean, 35, 55); // a planned 45, and what little luck is left
    }

    static IEnumerable<(string Feature, Type Request, HashSet<ActivityType> Activities)> Requests()
    {
        foreach (var feature in Feature.All.Where(feature => s_others.All(other => other != feature.Method.DeclaringType)).Where(IsEvent))
        {
            var game = new Game();
            feature(game);
            foreach (var request in Asked.Answered(game))
                yield return (feature.Method.DeclaringType!.Name, request, game.Activities);
        }
    }

    /// <summary>Events open activities, and fight nobody.</summary>
    static bool IsEvent(Action<Game> feature)
    {
        var game = new Game();
        feature(game);
        return game.Activities.Count > 0 && game.Modes.Count == 0;
    }

    /// <summary>A rule that fails gives no answer: the next one comes all the same.</summary>
    static bool Granted(Client client, IMessage request, SortedSet<string> mute)
    {
        uint echo = client.Send(request),
            next = client.Send(new CSHeatBeatReq());
        bool? granted = null;
        while (client.Next() is { } packet && packet.Head.Echo != next)
            if (packet.Head.Echo == echo)
                granted = packet.Body.Message is IResult { Result.Ret: 0 };
        if (granted == null && request is IRequest)
            mute.Add(request.GetType().Name);
        return granted == true;
    }

    static Dictionary<string, long> Wealth(Role role)
    {
        Dictionary<string, long> all = new()
        {
            ["diamonds"] = role.Diamond,
            ["copper"] = role.Gold,
            ["stamina"] = role.Stamina,
        };
        foreach (var (item, count) in role.Items)
            all[$"{item}"] = count;
        foreach (var (money, count) in role.Purse)
            all[$"{money}"] = count;
        return all;
    }

    static (double Diamonds, double Worth) Worth(Dictionary<string, long> before, Dictionary<string, long> after, SortedSet<string> unknown)
    {
        double worth = 0;
        foreach (string what in before.Keys.Union(after.Keys))
        {
            long more = after.GetValueOrDefault(what) - before.GetValueOrDefault(what);
            if (more == 0)
                continue;
            double? each = what switch
            {
                "diamonds" => 1,
                "copper" => 0.01,
                "stamina" => 1 / 1.5,
                _ => uint.TryParse(what, out uint item) ? DrawTests.WorthOf((int)item) : null,
            };
            if (each == null)
                unknown.Add(what);
            worth += more * (each ?? 0);
        }
        return (after["diamonds"] - before["diamonds"], worth);
    }
}
