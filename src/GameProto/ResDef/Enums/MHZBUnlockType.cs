namespace ResDef;

/// <summary>What opens a place for an elf in the arena.</summary>
public enum MHZBUnlockType
{
    ByLevel = 1,
    ByRank = 2,
    ByPaying = 3,
}
