namespace ResDef;

/// <summary>Numbers of the walk round the lake that the server sets.</summary>
public enum FrostTreasureParam
{
    Die = 1,

    /// <summary>From field to field.</summary>
    StepSeconds = 4,
}
