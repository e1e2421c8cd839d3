using LocalServer.Features;

namespace LocalServer.Players;

/// <summary>
/// What players share, and what each key of it holds. The first start of a new version reads all of it, so that none fails in the
/// middle of play.
/// </summary>
static class Books
{
    /// <summary>Keys stay as they are. One that ends with a blank goes on with a number.</summary>
    public static readonly IReadOnlyDictionary<string, Type> All = new Dictionary<string, Type>
    {
        ["arena"] = typeof(ArenaBook),
        ["bowl"] = typeof(TianJiangHongFu.BowlBook),
        ["cellar"] = typeof(List<CSWuXingDungeonRecord>),
        ["champions"] = typeof(List<CsCustomBossGlobalRecord>),
        ["fireworks"] = typeof(Fireworks.Sky),
        ["ladder likes"] = typeof(Pvp.Honour),
        ["leaders"] = typeof(List<Leaders.Mark>),
        ["leagues"] = typeof(List<League>),
        ["lucky bags"] = typeof(List<TimeLuck.Winner>),
        ["lucky cat"] = typeof(ZhaoCai.ResultBook),
        ["red packets"] = typeof(RedPackets.PacketBook),
        ["tower pairs "] = typeof(ElementTeam.Pair),
        ["treasury wins"] = typeof(XianJunBaoKu.WinBook),
        ["urns"] = typeof(UrnBook),
        ["world boss"] = typeof(SharedBoss),
    };

    /// <summary>What every start needs.</summary>
    public static readonly string[] OfStart = ["leagues", "world boss"];

    /// <summary>The key as it stands above, without a number.</summary>
    public static string NameOf(string key) => key.TrimEnd([.. "0123456789"]);

    /// <summary>Null for what this version does not keep any more.</summary>
    public static Type? TypeOf(string key) => All.GetValueOrDefault(NameOf(key));

    public static void Check(string key, Type type)
    {
        if (TypeOf(key) != type)
            throw new ArgumentException($"Books.cs has no \"{key}\" that holds {type}: without a line there the start does not read it.");
    }
}
