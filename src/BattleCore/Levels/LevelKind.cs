namespace BattleCore;

/// <summary>
/// What the core has for one type of level: the class of its rules,
/// and what must be loaded because only its own tables name it.
/// </summary>
internal sealed record LevelKind(Func<BattleContext, BattleLevelLogic?> Create)
{
    /// <summary>In most levels the server counts the buffs that change attributes only.</summary>
    public bool CountsAllBuffs { get; init; }

    /// <summary>The parameter that names the AI of players.</summary>
    public FuncIdDef PlayerAI { get; init; } = FuncIdDef.PlayerAIID;

    /// <summary>Monsters by id.</summary>
    public Func<StartLevelParam, IEnumerable<uint>> Monsters { get; init; } = _ => [];

    /// <summary>Skills that may be learnt, by their id in the library.</summary>
    public Func<StartLevelParam, IEnumerable<uint>> Offers { get; init; } = _ => [];

    /// <summary>Weapons, mounts and their skills.</summary>
    public Action<BattleCacheMetaData, StartLevelParam> Gear { get; init; } = (_, _) => { };

    /// <summary>Prefabs of what lies about.</summary>
    public Func<IEnumerable<string>> Things { get; init; } = () => [];
}
