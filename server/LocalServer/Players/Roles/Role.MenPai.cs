namespace LocalServer.Players;

// The sect that the role belongs to, its people, and what was begun there.
sealed partial class Role
{
    public uint Sect { get; set; }

    /// <summary>The office reached in each sect, former ones included.</summary>
    public SortedDictionary<uint, uint> Offices { get; set; } = [];
    public uint SectTask { get; set; }
    public uint SectTaskSince { get; set; }
    public uint TrainingSince { get; set; }
    public XiuLianType TrainingKind { get; set; }
    public SortedDictionary<uint, Acquaintance> Acquaintances { get; set; } = [];
    public List<CSMenPaiEventEntry> SectNews { get; set; } = [];
    public List<CSShuangXiuRecordEntry> JointTrainings { get; set; } = [];

    /// <summary>Open encounters in the court, with their end.</summary>
    public Dictionary<uint, uint> Encounters { get; set; } = [];

    public uint Office => Offices.GetValueOrDefault(Sect, 1u);

    public Acquaintance Knows(uint person) => Acquaintances.TryGetValue(person, out var known) ? known : Acquaintances[person] = new();
}

/// <summary>Standing with a member of the sect.</summary>
sealed class Acquaintance
{
    /// <summary>0 is the first level.</summary>
    public uint Level { get; set; }
    public uint Favour { get; set; }
    public bool IsCompanion { get; set; }
    public uint LastTraining { get; set; }
}
