namespace GameLogic;

/// <summary>Where a climber belongs.</summary>
/// <param name="Privilege">The card that makes more of it.</param>
public sealed record ClimberKind(
    FuncType Func,
    FuncType AwakenFunc,
    FuncType SoulFunc,
    FuncType LooksFunc,
    FashionType Looks,
    ResSoulType Soul,
    (FuncType Func, ActivityType Activity, RedNodeType Red) Privilege
);

/// <summary>What grows by a ladder: a mount, or wings. Its window needs no more than this.</summary>
public interface IClimber
{
    ClimberKind Kind { get; }
    Ladder Ladder { get; }

    uint Level { get; }
    uint Stage { get; }
    uint Awakening { get; }
    int Fight { get; }

    /// <summary>The fashion that it wears, or that of its stage.</summary>
    uint Look { get; }
    string Name { get; }

    /// <summary>Ridden, or worn.</summary>
    bool InUse { get; }

    /// <summary>What it has learnt gives the hero.</summary>
    IEnumerable<ResAttrImpactData> Learnt { get; }

    Step NextLevel { get; }
    Step NextStage { get; }
    Step NextAwakening { get; }

    /// <summary>Requests; the new state arrives by itself.</summary>
    void LevelUp(Action grown);
    void Break(Action grown);
    void Awaken(Action grown);
    void Use(bool use);

    bool CheckPageRedPoint(ClimberPage page);
}

public enum ClimberPage
{
    Levels = 1,
    Awakening,
    Souls,
    Looks,
    Skills,
}
