namespace ResDef;

/// <summary>A level, a stage or an awakening: its name, what it gives, and the price of the one after it.</summary>
public sealed record Rung(uint At, string Name, Price Price, ResAttrImpactData[] Gives)
{
    /// <summary>Of a level: the stage that it belongs to.</summary>
    public uint Stage { get; init; }

    /// <summary>Of a stage: the level that breaks through into it. Of an awakening: the level that may leave it.</summary>
    public uint Level { get; init; }

    /// <summary>Of a stage: the hero's own level.</summary>
    public uint HeroLevel { get; init; }

    /// <summary>Of a stage: the fashion that it looks like, and what that one is called.</summary>
    public uint Look { get; init; }
    public string LookName { get; init; } = "";

    /// <summary>Of an awakening: how many awakened souls it takes.</summary>
    public uint Souls { get; init; }
}

/// <summary>How mounts and wings grow: level by level to the end of a stage, by a break into the next one, and by awakening.</summary>
public sealed class Ladder(IEnumerable<Rung> levels, IEnumerable<Rung> stages, IEnumerable<Rung> awakenings)
{
    readonly Rung[] m_levels = [.. levels],
        m_stages = [.. stages],
        m_awakenings = [.. awakenings];

    public IReadOnlyList<Rung> Stages => m_stages;

    public Rung? Level(uint at) => Find(m_levels, at);

    public Rung? Stage(uint at) => Find(m_stages, at);

    public Rung? Awakening(uint at) => Find(m_awakenings, at);

    static Rung? Find(Rung[] rungs, uint at)
    {
        foreach (var rung in rungs)
            if (rung.At == at)
                return rung;
        return null;
    }

    public Step LevelUp(uint level, uint stage, int hero) =>
        new(Level(level + 1) != null, Level(level + 1)?.Stage <= stage && hero >= Stage(stage)?.HeroLevel, Level(level)?.Price ?? default);

    public Step Break(uint level, uint stage, int hero) =>
        new(
            Stage(stage + 1) != null,
            Stage(stage + 1) is { } next && level >= next.Level && hero >= next.HeroLevel,
            Stage(stage)?.Price ?? default
        );

    public Step Awaken(uint level, uint awakening) =>
        new(Awakening(awakening + 1) != null, level >= Awakening(awakening)?.Level, Awakening(awakening)?.Price ?? default);

    public IEnumerable<ResAttrImpactData> Gives(uint level, uint stage, uint awakening)
    {
        foreach (var gift in Level(level)?.Gives ?? [])
            yield return gift;
        foreach (var gift in Stage(stage)?.Gives ?? [])
            yield return gift;
        foreach (var gift in Awakening(awakening)?.Gives ?? [])
            yield return gift;
    }

    public static Ladder Of(
        IEnumerable<HorseLevelConfig> levels,
        IEnumerable<HorseStageConfig> stages,
        IEnumerable<HorseAwakeConfig> awakenings
    ) =>
        new(
            levels.Select(row => new Rung(row.Level, row.LevelName, row.Price, row.AttrList) { Stage = row.Stage }),
            stages.Select(row => new Rung(row.Stage, row.StageName, row.Price, row.AttrList)
            {
                Level = row.BreakLevel,
                HeroLevel = row.MinPlayerLv,
                Look = row.HorseFashionID,
                LookName = row.HorseName,
            }),
            awakenings.Select(row => new Rung(row.AwakeLevel, row.AwakeLevelName, row.Price, row.AttrList)
            {
                Level = row.MinLevel,
                Souls = row.AwakeUseLimitNum,
            })
        );

    public static Ladder Of(
        IEnumerable<WingLevelConfig> levels,
        IEnumerable<WingStageConfig> stages,
        IEnumerable<WingAwakeConfig> awakenings
    ) =>
        new(
            levels.Select(row => new Rung(row.Level, row.LevelName, row.Price, row.AttrList) { Stage = row.Stage }),
            stages.Select(row => new Rung(row.Stage, row.StageName, row.Price, row.AttrList)
            {
                Level = row.BreakLevel,
                HeroLevel = row.MinPlayerLv,
                Look = row.WingFashionID,
                LookName = row.WingName,
            }),
            awakenings.Select(row => new Rung(row.AwakeLevel, row.AwakeLevelName, row.Price, row.AttrList)
            {
                Level = row.MinLevel,
                Souls = row.AwakeUseLimitNum,
            })
        );
}
