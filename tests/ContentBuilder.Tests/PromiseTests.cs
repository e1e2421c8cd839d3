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
        var promises = new Promises(content.Folder).All.ToList();
        Assert.InRange(promises.Count, 400, int.MaxValue);
        Assert.Empty(promises.SelectMany(promise => Faults(promise, trials.Try(promise)).Select(fault => $"{promise} {fault}")));

        IEnumerable<string> Faults(Promise promise, Effect effect)
        {
            if (effect.IsNone)
                yield return "changes nothing";
            if (effect.IsLoss && promise.Id != Debt)
                yield return "only makes weaker";
            if (promise.Beside != null && (Weakens(effect.Crowd) || Weakens(effect.Boss)))
                yield return "is weaker than what one had before";
            if (promise.Name.English != Lodestone)
                foreach (string share in Shares.Unknown(promise))
                    yield return $"promises {share}, which no row knows";
            if (promise.Text.Chinese.Contains("小怪") && (!Holds(effect.Crowd) || Holds(effect.Boss)))
                yield return "does not hold small ones, or holds bosses, too";
            if (promise.IsCard && duels.Contains(promise.Id) && !Helps(effect.Boss))
                yield return "is offered before a boss who stands alone, and does not help there";
        }
    }

    static bool Holds(Comparison fight) => fight.With.Held > fight.Without.Held;

    static bool Helps(Comparison fight) => fight.IsChange && fight.Gains > 0 && !Weakens(fight);

    /// <summary>A blow less may be a matter of rhythm.</summary>
    static bool Weakens(Comparison fight) => fight.With.Dealt < fight.Without.Dealt * 0.93;
}
