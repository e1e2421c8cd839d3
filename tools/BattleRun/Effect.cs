namespace BattleRun;

/// <summary>Two heroes side by side, one of whom has what is promised.</summary>
public sealed record Effect(Measure CrowdWithout, Measure CrowdWith, Measure BossWithout, Measure BossWith)
{
    public bool IsNone { get; init; }

    /// <summary>He has lost something by it, and gained nothing anywhere.</summary>
    public bool IsLoss => !IsNone && Gains(CrowdWithout, CrowdWith) <= 0 && Gains(BossWithout, BossWith) <= 0;

    public static IEnumerable<(string Name, double Without, double With, bool IsBetter)> Changes(Measure without, Measure with) =>
        without
            .Figures.Zip(with.Figures, (before, now) => (before.Name, before.Value, now.Value, now.Value > before.Value == before.IsBetter))
            .Where(change => Math.Abs(change.Item3 - change.Item2) > 0.0001 * Math.Max(1, Math.Abs(change.Item2)));

    static int Gains(Measure without, Measure with) => Changes(without, with).Count(change => change.IsBetter);
}

/// <summary>Tries promises out. The hero without anything fights once only.</summary>
public sealed class Trials
{
    /// <summary>So often is tried what only happens by chance.</summary>
    const int Luck = 12;

    readonly Dictionary<(bool, int), Measure> m_plain = [];

    public Effect Try(Promise promise)
    {
        Measure Without(bool isCrowd, int seed)
        {
            if (promise.Beside != null)
                return Trial.Of(promise.Beside, isCrowd, seed);
            if (!m_plain.TryGetValue((isCrowd, seed), out var plain))
                m_plain[(isCrowd, seed)] = plain = Trial.Of(null, isCrowd, seed);
            return plain;
        }

        for (int seed = 1; ; seed++)
        {
            var effect = new Effect(
                Without(true, seed),
                Trial.Of(promise.Gift, true, seed),
                Without(false, seed),
                Trial.Of(promise.Gift, false, seed)
            );
            bool isNone = effect.CrowdWith.Course == effect.CrowdWithout.Course && effect.BossWith.Course == effect.BossWithout.Course;
            if (!isNone || seed == Luck)
                return effect with { IsNone = isNone };
        }
    }
}
