using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer.Players;

/// <summary>
/// Migrations of the save: each line is a version. Whoever renames or removes a stored property, or a key of counts, adds a line at
/// the end and never changes an older one. Without it the server refuses to start on older saves, rather than drop what it does not know.
/// </summary>
static class Migrations
{
    const string Role = "role";

    static readonly Action<string, JsonNode>[] s_steps =
    [
        Rename("Mount.IsRidden", "IsUsed"),
        In(Role, StartOfStage),
        In(Role, PlacesPaidBack),
        In(Role, PastIsSettled),
    ];

    public static int Latest => s_steps.Length;

    /// <summary>
    /// A property of roles. Lists and dictionaries on the way stand for all that they hold: "Pieces.Star", "Runs.*.Since".
    /// </summary>
    internal static Action<string, JsonNode> Rename(string path, string name, string table = Role) => In(table, row =>
        {
            string[] way = path.Split('.');
            foreach (var holder in Follow(row, way.AsMemory(0, way.Length - 1)))
                Move(holder, way[^1], name);
        });

    /// <summary>A key of counts, wherever a role counts. One that ends with a blank stands for all keys that begin with it.</summary>
    internal static Action<string, JsonNode> RenameCount(string key, string name) => In(Role, row =>
        {
            foreach (var counts in Tallies(row))
            foreach (
                string old in counts.Select(count => count.Key).Where(own => own == key || key[^1] == ' ' && own.StartsWith(key)).ToList()
            )
                Move(counts, old, name + old[key.Length..]);
        });

    /// <param name="table">"role", "contacts", or a key of <see cref="Books"/>.</param>
    static Action<string, JsonNode> In(string table, Action<JsonNode> change) =>
        (where, row) =>
        {
            if (where == table)
                change(row);
        };

    static void Move(JsonObject holder, string from, string to)
    {
        if (!holder.TryGetPropertyValue(from, out var value))
            return;
        holder.Remove(from);
        holder.TryAdd(to, value);
    }

    static IEnumerable<JsonObject> Follow(JsonNode? node, ReadOnlyMemory<string> way) =>
        node switch
        {
            JsonArray list => list.SelectMany(one => Follow(one, way)),
            JsonObject holder when way.Length == 0 => [holder],
            JsonObject all when way.Span[0] == "*" => all.SelectMany(one => Follow(one.Value, way[1..])),
            JsonObject holder => Follow(holder[way.Span[0]], way[1..]),
            _ => [],
        };

    static IEnumerable<JsonObject> Tallies(JsonNode row) =>
        Follow(row, new[] { "Counts" })
            .Concat(Follow(row, new[] { "Runs", "*" }))
            .Concat(Follow(row, new[] { "Runs", "*", "Last" }))
            .SelectMany(tally => new[] { tally["Of"], tally["OfDay"] })
            .OfType<JsonObject>();

    /// <summary>Chapters that were left did not tell how their stage began.</summary>
    static void StartOfStage(JsonNode role)
    {
        if (role["Run"] is not JsonObject run || (long?)run["StartHp"] is not (null or 0))
            return;
        foreach (string what in (string[])["Hp", "Mp", "Skills"])
            run["Start" + what] = run[what]?.DeepClone();
    }

    /// <summary>Places in the bag were sold, and held nothing: what they cost comes back by letter.</summary>
    static void PlacesPaidBack(JsonNode role)
    {
        const uint letter = 5040;
        const string strap = "200306";
        const int strapPlaces = 5,
            strapPrice = 2000;

        int Take(JsonNode? holder, string key)
        {
            int count = (int?)holder?[key] ?? 0;
            (holder as JsonObject)?.Remove(key);
            return count;
        }
        // each purchase had cost 20 more than the one before, from the tenth on always the same
        int Spent(int times) => Enumerable.Range(1, times).Sum(purchase => 20 * Math.Min(purchase, 10));

        int diamonds = Spent(Take(role, "BagPurchases")) + Spent(Take(role["Sacred"], "Purchases")),
            gold = (Take(role["Items"], strap) + Take(role, "BagGifts") / strapPlaces) * strapPrice;
        List<CSBootyAwardItem> gifts = [];
        if (diamonds > 0)
            gifts.Add(new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, AwardItemCnt = diamonds });
        if (gold > 0)
            gifts.Add(new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = gold });
        if (gifts.Count == 0)
            return;
        if (role["Letters"] is not JsonObject letters)
            role["Letters"] = letters = [];
        letters[$"{letter}"] = JsonSerializer.SerializeToNode(new Letter { SentAt = Clock.Now, Gifts = gifts }, SaveFile.Json);
    }

    /// <summary>
    /// Nothing that was left in an event came by letter. For those of long ago it would be too much by now: what they count has grown ever
    /// since. Whatever still runs is opened again when the role enters. Version 3 sent letters already, and marked whose first days are over:
    /// whoever has that mark, or is new, is still owed what has ended since he left.
    /// </summary>
    static void PastIsSettled(JsonNode role)
    {
        const int firstDays = 8;
        const string firstDaysSettled = "brave road settled";
        bool isNew = !((long?)role["LastLogoutTime"] - (long?)role["CreateTime"] >= firstDays * Clock.DaySeconds);
        if (isNew || role["Counts"] is not JsonObject counts || counts["Of"]?[firstDaysSettled] != null)
            return;
        Mark(counts, firstDaysSettled);
        foreach (var run in Follow(role, new[] { "Runs", "*" }))
            Mark(run, "leftovers sent");

        static void Mark(JsonObject tally, string what)
        {
            if (tally["Of"] is not JsonObject of)
                tally["Of"] = of = [];
            of[what] = 1;
        }
    }

    /// <summary>The row as this version would have written it.</summary>
    public static string Apply(string table, string state, int version)
    {
        var row = JsonNode.Parse(state) ?? throw new JsonException();
        foreach (var step in s_steps.AsSpan(version))
            step(table, row);
        return row.ToJsonString();
    }
}
