using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The rules of a mount or of wings: one level more, the next stage, the next awakening, and whether it is used.</summary>
/// <param name="learnt">What its skills add to the hero.</param>
sealed class Climb(
    FashionType looks,
    ResSoulType souls,
    Func<Tables, Ladder> ladder,
    Func<Role, Climber> who,
    Func<Role, Tables, IEnumerable<ResAttrImpactData>>? learnt = null
)
{
    readonly string m_worth = $"{souls}";

    Ladder Ladder(Tables tables) => tables.Once(ladder);

    /// <param name="tell">Also when souls or looks have made it stronger.</param>
    public void Register(Game game, Action<Player> tell)
    {
        game.Entered += tell;
        game.Souls[souls] = (role => who(role).Level, AwakenedSouls);
        game.Changed += player =>
        {
            if (player.Role!.HasNews(m_worth, Worth(player)))
                tell(player);
        };
    }

    /// <summary>What it is worth with its souls and looks. Whoever asks tells the client.</summary>
    public int Fight(Player player)
    {
        int fight = Worth(player);
        player.Role!.Told(m_worth, fight);
        return fight;
    }

    int Worth(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        return (int)
            Attributes.Worth(tables, Gives(role, tables).Concat(Souls.Of(souls, role, tables)).Concat(Fashion.Of(looks, role, tables)));
    }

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
    public IEnumerable<ResAttrImpactData> Gives(Role role, Tables tables)
    {
        var own = Ladder(tables).Gives(who(role).Level, who(role).Stage, who(role).Awakening);
        return learnt == null ? own : own.Concat(learnt(role, tables));
    }

    /// <summary>The robe that is worn over it with its stars, or that of its stage; 0: it is not in use.</summary>
    public (uint Id, byte Star) Look(Role role, Tables tables)
    {
        if (!who(role).IsUsed)
            return default;
        var worn = role.Wardrobe.FirstOrDefault(own => own.Value.IsWorn && tables.Find<FashionConfig>(own.Key)?.FashionType == (int)looks);
        return worn.Key != 0 ? (worn.Key, (byte)worn.Value.Star) : (Ladder(tables).Stage(who(role).Stage)?.Look ?? 0, (byte)0);
    }

    uint? AwakenedSouls(Tables tables, Role role) => Ladder(tables).Awakening(who(role).Awakening)?.Souls;
}
