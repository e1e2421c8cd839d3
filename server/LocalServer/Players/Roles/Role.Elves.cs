namespace LocalServer.Players;

/// <summary>An elf that has come.</summary>
sealed class Elf
{
    public uint Level { get; set; } = 1;
    public uint Evolution { get; set; } = 1;
    public uint Promotion { get; set; } = 1;

    /// <summary>What training has added since the last promotion, in the order of its row.</summary>
    public float[] Trained { get; set; } = [0, 0, 0, 0];
}

// Elves.
sealed partial class Role
{
    public SortedDictionary<uint, Elf> Elves { get; set; } = [];

    /// <summary>Elves in battle, by slot.</summary>
    public SortedDictionary<int, uint> ElfPlaces { get; set; } = [];

    /// <summary>Elves of each bond, by group.</summary>
    public SortedDictionary<uint, List<uint>> ElfGroups { get; set; } = [];
}
