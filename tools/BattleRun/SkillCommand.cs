using System.Globalization;

namespace BattleRun;

/// <summary>Tells what skills change for a hero, and what their texts promise.</summary>
public static class SkillCommand
{
    /// <returns>1 when one of them changes nothing.</returns>
    public static int Run(string[] ids, string content)
    {
        var promises = new Promises(content);
        Promise[] asked = ids switch
        {
            [] => throw new UsageException("which skill? Name its ID, or say all"),
            ["all"] => [.. promises.All],
            _ => [.. ids.SelectMany(id => Find(promises, Options.ToNumber(id)))],
        };
        var trials = new Trials();
        var idle = new List<Promise>();
        foreach (var promise in asked)
        {
            var effect = trials.Try(promise);
            Tell(promise, effect);
            if (effect.IsNone)
                idle.Add(promise);
        }
        if (asked.Length > 1)
            Console.WriteLine(
                $"{asked.Length} tried, {idle.Count} of them change nothing{string.Concat(idle.Select(one => $"\n    {one}"))}"
            );
        return idle.Count == 0 ? 0 : 1;
    }

    static IEnumerable<Promise> Find(Promises promises, uint id)
    {
        var found = promises.Find(id);
        return found.Count > 0 ? found : throw new UsageException($"there is no skill, card, state or set {id}");
    }

    static void Tell(Promise promise, Effect effect)
    {
        Console.WriteLine(promise);
        foreach (string text in (string[])[promise.Text.Chinese, promise.Text.English])
            if (text != "")
                Console.WriteLine($"    {text}");
        foreach (string number in Numbers.Unknown(promise))
            Console.WriteLine($"  nothing behind it knows of {number}");
        if (effect.IsNone)
            Console.WriteLine("  changes nothing");
        else
        {
            Tell("crowd", effect.Crowd);
            Tell("boss", effect.Boss);
        }
        if (promise.Beside != null)
            Console.WriteLine("  beside the same hero with the level below, or with its owner who lacks it");
        if (effect.IsLoss)
            Console.WriteLine("  gains nothing");
    }

    static void Tell(string before, Comparison fight)
    {
        string[] changes =
        [
            .. fight.Changes.Select(change =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{change.Name} {Math.Round(change.Without, 3)} > {Math.Round(change.With, 3)}{Share(change.Without, change.With)}"
                )
            ),
        ];
        Console.WriteLine($"  {before, -6}{(changes.Length == 0 ? "as without" : string.Join(", ", changes))}");
    }

    static string Share(double without, double with) =>
        without < 1 ? "" : string.Create(CultureInfo.InvariantCulture, $" ({100 * (with / without - 1):+0.#;-0.#}%)");
}
