namespace LocalServer.Players;

// Works of the workshop.
sealed partial class Role
{
    public SortedDictionary<uint, Craft> Crafts { get; set; } = [];

    /// <summary>The one that comes along; 0: none.</summary>
    public uint CraftBeside { get; set; }
    public SortedSet<uint> CraftLinks { get; set; } = [];
}

sealed class Craft
{
    public uint Level { get; set; } = 1;
    public uint Star { get; set; }
    public uint Stage { get; set; } = 1;

    /// <summary>How far each measure of this stage is filled.</summary>
    public float[] Tempered { get; set; } = new float[4];
}
