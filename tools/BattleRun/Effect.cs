namespace BattleRun;

/// <summary>Two heroes in the same fight, one of whom has what is promised.</summary>
public sealed record Comparison(Measure Without, Measure With)
{
    public bool IsChange => With.Course != Without.Course;

    public IEnumerable<(string Name, double Without, double With, bool IsGain)> Changes =>
        Without
            .Figures.Zip(With.Figures)
            .Where(pair => Math.Abs(pair.Second.Value - pair.First.Value) > 0.0001 * Math.Max(1, Math.Abs(pair.First.Value)))
            .Select(pair =>
                (pair.First.Name, pair.First.Value, pair.Second.Value, pair.Second.Value > pair.First.Value == pair.First.IsBetter)
            );

    public int Gains => Changes.Count(change => change.IsGain);
}

public sealed record Effect(Comparison Crowd, Comparison Boss)
{
    public bool IsNone => !Crowd.IsChange && !Boss.IsChange;

    /// <summary>He has lost something by it, and gained nothing anywhere.</summary>
    public bool IsLoss => !IsNone && Crowd.Gains + Boss.Gains == 0;
}

/// <summary>Tries promises out. The hero without anything fights once only.</summary>
public sealed class Trials
{
    /// <summary>So often is tried what only happens by chance.</summary>
    const int Luck = 12;

    readonly Dictionary<(bool, int), Measure> m_plain = [];

    public Effect Try(Promise promise)
    {
        for (int seed = 1; ; seed++)
        {
            var effect = new Effect(Compare(promise, isCrowd: true, seed), Compare(promise, isCrowd: false, seed));
            if (!effect.IsNone || seed == Luck)
                return effect;
        }
    }

    Comparison Compare(Promise promise, bool isCrowd, int seed) =>
        new(promise.Beside == null ? Plain(isCrowd, seed) : Trial.Of(promise.Beside, isCrowd, seed), Trial.Of(promise.Gift, isCrowd, seed));

    Measure Plain(bool isCrowd, int seed)
    {
        if (!m_plain.TryGetValue((isCrowd, seed), out var plain))
            m_plain[(isCrowd, seed)] = plain = Trial.Of(null, isCrowd, seed);
        return plain;
    }
}
