using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The rules of a mount or of wings: one level more, the next stage, the next awakening, and whether it is used.</summary>
sealed class Climb(FashionType looks, Func<Tables, Ladder> ladder, Func<Role, Climber> who)
{
    Ladder Ladder(Tables tables) => tables.Once(ladder);

    public Refusal LevelUp(Tables tables, Role role) =>
        Growth.Take(role, Ladder(tables).LevelUp(who(role).Level, who(role).Stage, role.Level), () => who(role).Level++);

    public Refusal Break(Tables tables, Role role) =>
        Growth.Take(role, Ladder(tables).Break(who(role).Level, who(role).Stage, role.Level), () => who(role).Stage++);

    public Refusal Awaken(Tables tables, Role role) =>
        Growth.Take(role, Ladder(tables).Awaken(who(role).Level, who(role).Awakening), () => who(role).Awakening++);

    public Refusal Use(Role role, bool use)
    {
        if (who(role).IsUsed == use)
            return Refusal.WrongState;
        who(role).IsUsed = use;
        return Refusal.None;
    }

    /// <summary>What it adds to the hero.</summary>
    public IEnumerable<ResAttrImpactData> Gives(Role role, Tables tables) =>
        Ladder(tables).Gives(who(role).Level, who(role).Stage, who(role).Awakening);

    /// <summary>The robe that is worn over it with its stars, or that of its stage; 0: it is not in use.</summary>
    public (uint Id, byte Star) Look(Role role, Tables tables)
    {
        if (!who(role).IsUsed)
            return default;
        var worn = role.Wardrobe.FirstOrDefault(own => own.Value.IsWorn && tables.Find<FashionConfig>(own.Key)?.FashionType == (int)looks);
        return worn.Key != 0 ? (worn.Key, (byte)worn.Value.Star) : (Ladder(tables).Stage(who(role).Stage)?.Look ?? 0, (byte)0);
    }

    public uint? AwakenedSouls(Tables tables, Role role) => Ladder(tables).Awakening(who(role).Awakening)?.Souls;
}
