using LocalServer.Features;

namespace LocalServer.Players;

/// <summary>An attribute that a piece has beside those of its kind.</summary>
sealed record ExtraAttr(int Move, byte Attr, byte AddType, float Value)
{
    public ResAttrImpactData Gives(float reforged = 0) =>
        new()
        {
            DataType = Attr,
            AddType = AddType,
            Value = Value * (1 + reforged),
        };
}

/// <summary>A piece of equipment, worn or in the bag.</summary>
sealed class Piece
{
    public uint Gid { get; set; }
    public uint Id { get; set; }
    public bool IsWorn { get; set; }
    public uint Level { get; set; } = 1;
    public byte Quality { get; set; } = 1;
    public byte Prefix { get; set; } = 1;
    public byte InitQuality { get; set; } = 1;
    public byte InitPrefix { get; set; } = 1;
    public uint Star { get; set; }
    public uint Wish { get; set; }
    public bool IsLocked { get; set; }

    /// <summary>Nobody has looked at it yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>Spent on reforging; a part comes back with the piece's end.</summary>
    public int Souls { get; set; }

    /// <summary>By hole.</summary>
    public SortedDictionary<byte, uint> Stones { get; set; } = [];

    /// <summary>The suit whose name stands on it; 0: none.</summary>
    public int Engraving { get; set; }
    public List<ExtraAttr> Extras { get; set; } = [];

    /// <summary>Refined attributes that the player has neither taken nor refused.</summary>
    public List<ExtraAttr>? Refined { get; set; }

    /// <summary>Takes over what was paid for in its place: the higher level, and the stones for its empty holes.</summary>
    public void Follow(Piece before)
    {
        (before.IsWorn, before.Level, Level) = (false, Math.Min(Level, before.Level), Math.Max(Level, before.Level));
        foreach (var (hole, stone) in before.Stones.ToList())
            if (Stones.TryAdd(hole, stone))
                before.Stones.Remove(hole);
    }

    /// <summary>Puts one of the role's stones into a hole that fits; the one that was there comes back.</summary>
    public Refusal Inlay(Role role, uint stone, byte hole)
    {
        if (!role.Pay(stone, 1))
            return Refusal.NotEnough;
        if (Stones.Remove(hole, out uint old))
            role.Add(old, 1);
        Stones[hole] = stone;
        return Refusal.None;
    }

    public Refusal TakeOut(Role role, byte hole)
    {
        if (!Stones.Remove(hole, out uint stone))
            return Refusal.WrongState;
        role.Add(stone, 1);
        return Refusal.None;
    }
}
