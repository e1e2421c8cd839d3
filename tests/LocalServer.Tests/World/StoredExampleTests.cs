using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using LocalServer.Players;
using ProtoBase;

namespace LocalServer.Tests;

/// <summary>
/// The examples in Saves name all that was ever stored, as version 2 wrote it: opened by this version, they show a forgotten migration.
/// </summary>
public class StoredExampleTests
{
    const int Version = 2;

    public static string Read(string name) =>
        File.ReadAllText(Path.Combine(World.Content, $"../../tests/LocalServer.Tests/Saves/{name}.{Version}.json"));

    [Fact]
    public async Task What_players_share_is_read_at_the_start()
    {
        using var world = new World();
        (await world.Enter("old")).Dispose();
        var books = JsonNode.Parse(Read("books"))!.AsObject();
        Assert.Empty(books.Select(book => book.Key).Except(Books.All.Keys)); // a key that is gone is a book that begins anew
        world.Restart(file =>
        {
            using var save = SaveFile.Connect(file);
            void Run(string sql, params ReadOnlySpan<(string, object)> values)
            {
                using var command = SaveFile.Command(save, sql, values);
                command.ExecuteNonQuery();
            }
            Run("INSERT OR REPLACE INTO contacts VALUES (1000001, $state)", ("$state", Read("contacts")));
            foreach (var (key, state) in books)
                Run("INSERT OR REPLACE INTO shared VALUES ($key, $state)", ("$key", key), ("$state", state!.ToJsonString()));
            Run($"PRAGMA user_version={Version}; PRAGMA application_id=1");
        });
        Assert.False(world.Server.Accounts.IsMended);
        Assert.Equal("Old Reeds", world.Server.Leagues.All.Single().Name);
        Assert.Equal(7, world.Server.Accounts.Shared<ArenaBook>("arena")!.Week);
    }

    [Fact]
    public void The_examples_name_every_stored_property()
    {
        SaveFile.Json.MakeReadOnly(populateMissingResolver: true);
        List<string> missing = [];
        void Check(string file, string table, Type type, JsonNode state) =>
            Compare(
                type,
                [JsonNode.Parse(Migrations.Apply(table, state.ToJsonString(), Version))],
                $"{file}.{Version}.json, {table}",
                missing
            );

        Check("role", "role", typeof(Role), JsonNode.Parse(Read("role"))!);
        Check("contacts", "contacts", typeof(Contacts), JsonNode.Parse(Read("contacts"))!);
        var books = JsonNode.Parse(Read("books"))!;
        foreach (var (key, type) in Books.All)
            if (books[key] is { } book)
                Check("books", key, type, book);
            else
                missing.Add($"books.{Version}.json: \"{key}\": {Sample(type)}");
        Assert.True(
            missing.Count == 0,
            "Add in tests/LocalServer.Tests/Saves, with a value as a player may have it:\n" + string.Join('\n', missing)
        );
    }

    /// <param name="all">All examples of this type in one place: what one of them has the others may lack.</param>
    static void Compare(Type type, IReadOnlyList<JsonNode?> all, string where, List<string> missing, params Type[] within)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (PartOf(type) is { } part)
        {
            if (IsPlain(part))
                return;
            JsonNode?[] parts = [.. all.SelectMany(one => one is JsonObject map ? map.Select(pair => pair.Value) : one as JsonArray ?? [])];
            if (parts.Length == 0)
                missing.Add($"{where}, instead of nothing: {Sample(type, within)}");
            else
                Compare(part, parts, where + (IsMap(type) ? ".*" : "[]"), missing, within);
            return;
        }
        foreach (var property in Stored(type, within))
        {
            JsonNode?[] values =
            [
                .. all.OfType<JsonObject>().Where(one => one.ContainsKey(property.Name)).Select(one => one[property.Name]),
            ];
            if (values.Length == 0 || !IsPlain(property.PropertyType) && values.All(value => value == null))
                missing.Add($"{where}: \"{property.Name}\": {Sample(property.PropertyType, [.. within, type])}");
            else if (!IsPlain(property.PropertyType))
                Compare(property.PropertyType, values, $"{where}.{property.Name}", missing, [.. within, type]);
        }
    }

    /// <param name="within">What holds it: a type that holds its own kind does so once.</param>
    static IEnumerable<JsonPropertyInfo> Stored(Type type, Type[] within) =>
        SaveFile
            .Json.GetTypeInfo(type)
            .Properties.Where(property =>
                property.Get != null && property.Set != null && !within.Contains(InnermostOf(property.PropertyType))
            );

    static Type InnermostOf(Type type) => PartOf(type) is { } part ? InnermostOf(part) : type;

    static bool IsPlain(Type type) =>
        (Nullable.GetUnderlyingType(type) ?? type) is var own && (own.IsPrimitive || own.IsEnum || own == typeof(string));

    static bool IsMap(Type type) => typeof(IDictionary).IsAssignableFrom(type);

    /// <summary>What a list or a dictionary holds; null for anything else.</summary>
    static Type? PartOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        return type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type) ? type.GetGenericArguments()[^1] : null;
    }

    /// <summary>An example with all that this type stores.</summary>
    static string Sample(Type type, params Type[] within)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return "\"a\"";
        if (type == typeof(bool))
            return "false";
        if (IsPlain(type))
            return "0";
        if (IsMap(type))
            return $"{{\"0\": {Sample(PartOf(type)!, within)}}}";
        if (PartOf(type) is { } part)
            return $"[{Sample(part, within)}]";
        return $"{{{string.Join(", ", Stored(type, within).Select(property => $"\"{property.Name}\": {Sample(property.PropertyType, [.. within, type])}"))}}}";
    }
}
