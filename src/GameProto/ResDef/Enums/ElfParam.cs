namespace ResDef;

/// <summary>Numbers of the elves.</summary>
public enum ElfParam
{
    /// <summary>Levels that a full group lends to the skills of all elves.</summary>
    SkillBonus = 1,
    HighestEvolution = 2,
}
