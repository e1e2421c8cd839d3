using System.Text.Json;
using System.Text.RegularExpressions;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// Whoever is refused has paid nothing and lost no try. Nothing here knows a feature by name: what was granted is asked for again by
/// somebody who lacks one of the things that it costs, and again and again until there is no more of it.
/// </summary>
public partial class RefusalTests
{
    const int MostRefused = 25,
        MostTimes = 12;

    /// <summary>That something has been looked for is remembered, too.</summary>
    [GeneratedRegex(
        """
            "[^"]+":(0|false|\{\}|\{"Since":\d+("Day":0)?"Of":\{\}"OfDay":\{\}\})(?=["}])
            """
    )]
    private static partial Regex Nothing();

    [Fact]
    public async Task Who_is_refused_keeps_all_he_has()
    {
        using var world = new World();
        using var client = await world.Enter("short");
        var role = world.RoleOf(client);
        Features.Plan.Bring(role, world.Server.Tables, 60);
        role.HasEverything = true;
        world.EnterAgain(role);
        var names = Asked.Names(client);
        string has = "";
        int lacked = 0;
        foreach (var request in Asked.Requests(world.Server.Game))
        {
            int refused = 0;
            world.Fill(role);
            has = World.Kept(role);
            foreach (var one in Asked.With(request, names).TakeWhile(_ => refused < MostRefused))
            {
                string before = has;
                if (!Ask(one))
                {
                    refused++;
                    continue;
                }
                string after = has;
                foreach (var take in Lacks(JsonSerializer.Deserialize<Role>(before, SaveFile.Json)!, role).ToArray())
                {
                    World.Restore(role, before);
                    take(role);
                    has = World.Kept(role);
                    Ask(one);
                    lacked++;
                }
                World.Restore(role, after);
                has = World.Kept(role);
                for (int times = 0; times < MostTimes && Ask(one); times++) { }
                break;
            }
        }
        Assert.True(lacked > 60, $"{lacked}");

        bool Ask(IMessage one)
        {
            string before = has;
            bool isGranted = client.Ask<IMessage>(one) is not IResult { Result.Ret: not 0 };
            has = World.Kept(role);
            if (!isGranted && has != before)
                Assert.Equal($"{Short(before)} {one}", $"{Short(has)} {one}");
            return isGranted;
        }
    }

    /// <summary>A player would read its number. How long he is barred from duels the client says by itself.</summary>
    [Fact]
    public void Every_reason_has_its_words()
    {
        var told = File.ReadLines(Path.Combine(World.Content, "../../content/texts/results.csv"))
            .Select(line => line.Split(',')[0])
            .ToHashSet();
        var reasons = Enum.GetValues<Refusal>().Except([Refusal.None, Refusal.Barred]).Select(reason => $"{(int)reason}").ToHashSet();
        Assert.Subset(told, reasons);
    }

    /// <summary>One less than was needed, of each thing that has become less.</summary>
    static IEnumerable<Action<Role>> Lacks(Role before, Role after)
    {
        foreach (var (item, count) in before.Items)
            if (after.Items.GetValueOrDefault(item) is var left && left < count)
                yield return role => role.Items[item] = count - left - 1;
        foreach (var money in Enum.GetValues<CurrencyType>())
            if (before.Held(money) is var held && after.Held(money) is var left && left < held)
                yield return role => role.Pay(money, left + 1);
    }

    static string Short(string state)
    {
        state = World.WithoutTimes(state);
        while (Nothing().Replace(state, "") is var shorter && shorter != state)
            state = shorter;
        return state;
    }
}
