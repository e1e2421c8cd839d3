using System.Text.Json;
using BattleCore;
using BattleRun;

namespace ContentBuilder.Tests;

/// <summary>What a player gets for his fights does what its text says, as far as a program can judge: BattleRun skill ID tells more.</summary>
[Collection(nameof(BattleContent))]
public sealed class PromiseTests(BattleContent content)
{
    /// <summary>Hell lends light for it.</summary>
    const uint Debt = 5090;

    /// <summary>Its share is one of how far light flies anyway.</summary>
    const string Lodestone = "Lodestone";

    /// <summary>Seats, the world's boss, champions, the cellar, islands, and the league's trial: one against one.</summary>
    static readonly int[] s_duels = [901, 3001, 6001, 7001, 17001, 18001];

    [Fact]
    public void EverythingKeepsItsPromise()
    {
        var duels = ResBinUtil
            .ReadResBin<RandomSkillConfig>()!
            .FindAll(row => s_duels.Contains(row.ChapterID))
            .Select(row => (uint)row.RandomSkillLibraryId)
            .ToHashSet();
        var trials = new Trials();
        List<Promise> promises = [.. new Promises(content.Folder).All, .. Cellar()];
        Assert.InRange(promises.Count, 400, int.MaxValue);
        var faults = promises.SelectMany(promise => Faults(promise, trials.Try(promise)).Select(fault => $"{promise} {fault}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        IEnumerable<string> Faults(Promise promise, Effect effect)
        {
            if (effect.IsNone)
                yield return "changes nothing";
            if (effect.IsLoss && promise.Id != Debt && promise.Kind != Promise.Burden)
                yield return "only makes weaker";
            if (promise.Beside != null && (Weakens(effect.Crowd) || Weakens(effect.Boss)))
                yield return "is weaker than what one had before";
            if (promise.Name.English != Lodestone)
                foreach (string number in Numbers.Unknown(promise))
                    yield return $"promises {number}, which no row knows";
            if (promise.Text.Chinese.Contains("小怪") && (!Holds(effect.Crowd) || Holds(effect.Boss)))
                yield return "does not hold small ones, or holds bosses, too";
            if (promise.IsCard && duels.Contains(promise.Id) && !Helps(effect.Boss))
                yield return "is offered before a boss who stands alone, and does not help there";
        }
    }

    /// <summary>What lies on its floors for the hero, and for his spirit.</summary>
    static IEnumerable<Promise> Cellar()
    {
        const int forHero = 2,
            forSpirit = 6;
        using var floors = JsonDocument.Parse(
            File.ReadAllText(Path.Combine(BattleContent.Root(), "server/LocalServer/World/Fights/CellarFloors.json")),
            new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }
        );
        foreach (var card in floors.RootElement.EnumerateArray().SelectMany(floor => floor.GetProperty("Cards").EnumerateArray()))
            if (card.GetProperty("EventType").GetInt32() is (forHero or forSpirit) and var kind)
            {
                int state = card.GetProperty("EventVal").GetInt32();
                var text = card.GetProperty("Desc");
                yield return new(
                    (uint)state,
                    kind == forHero ? "in the cellar" : "in the cellar, for a spirit",
                    ("", ""),
                    (text.GetProperty("zh").GetString()!, text.GetProperty("en").GetString()!),
                    [new(State: state)],
                    kind == forHero ? Promises.Bear(state) : Promises.Follow(state: state),
                    kind == forHero ? null : Promises.Follow()
                );
            }
    }

    static bool Holds(Comparison fight) => fight.With.Held > fight.Without.Held;

    static bool Helps(Comparison fight) => fight.IsChange && fight.Gains > 0 && !Weakens(fight);

    /// <summary>A blow less may be a matter of rhythm.</summary>
    static bool Weakens(Comparison fight) => fight.With.Dealt < fight.Without.Dealt * 0.93;
}
