using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The rules of a mount or of wings: one level more, the next stage, the next awakening, and whether it is used.</summary>
sealed class Climb(Func<Tables, Ladder> ladder, Func<Role, Climber> who)
{
    public Refusal LevelUp(Tables tables, Role role) => Growth.Take(role, ladder(tables).LevelUp(who(role).Level, who(role).Stage, role.Level), () => who(role).Level++);
    public Refusal Break(Tables tables, Role role) => Growth.Take(role, ladder(tables).Break(who(role).Level, who(role).Stage, role.Level), () => who(role).Stage++);
    public Refusal Awaken(Tables tables, Role role) => Growth.Take(role, ladder(tables).Awaken(who(role).Level, who(role).Awakening), () => who(role).Awakening++);

    public Refusal Use(Role role, bool use)
    {
        if (who(role).IsUsed == use) return Refusal.WrongState;
        who(role).IsUsed = use;
        return Refusal.None;
    }

    /// <summary>What it adds to the hero.</summary>
    public IEnumerable<ResAttrImpactData> Gives(Role role, Tables tables) => ladder(tables).Gives(who(role).Level, who(role).Stage, who(role).Awakening);

    public uint? AwakenedSouls(Tables tables, Role role) => ladder(tables).Awakening(who(role).Awakening)?.Souls;
}
