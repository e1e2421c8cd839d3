using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace LocalServer;

/// <summary>
/// What the operator sets up: offers, activities, tasks and what they pay. One JSON list of records for each, in the folder World,
/// with the records' own field names. What belongs to one feature stands in a file of its own: Tasks.Galaxy.json adds to Tasks.json.
/// A text is {"zh": "..", "en": ".."}, an award list [[type, id, count], ..]; an enum takes a name or its number: "Deed": "Victory".
/// </summary>
sealed class Authored(bool english)
{
    static readonly string[] s_files = [.. typeof(Authored).Assembly.GetManifestResourceNames().Order(StringComparer.Ordinal)];

    readonly JsonSerializerOptions m_options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new Text(english), new Awards(), new JsonStringEnumConverter() },
    };
    readonly ConcurrentDictionary<string, object> m_read = [];

    /// <summary>Shared by all players: send copies of what changes.</summary>
    /// <param name="fits">Whether the window can show it all. Where it cannot, nobody shall search for the rest.</param>
    public IReadOnlyList<T> List<T>(string name, Func<IReadOnlyList<T>, bool>? fits = null)
    {
        if (m_read.TryGetValue(name, out object? known))
            return (List<T>)known;
        lock (m_read)
        {
            if (m_read.TryGetValue(name, out known))
                return (List<T>)known;
            var list = new List<T>();
            foreach (
                string file in s_files.Where(file =>
                    file == $"World.{name}.json" || file.StartsWith($"World.{name}.", StringComparison.Ordinal)
                )
            )
            {
                using var rows = typeof(Authored).Assembly.GetManifestResourceStream(file)!;
                list.AddRange(JsonSerializer.Deserialize<List<T>>(rows, m_options)!);
            }
            if (list.Count == 0)
                throw new FileNotFoundException(name);
            if (fits?.Invoke(list) == false)
                throw new InvalidDataException($"{name}: more than its window can show, or tell apart");
            m_read[name] = list;
            return list;
        }
    }

    sealed class Text(bool english) : JsonConverter<string>
    {
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String)
                return reader.GetString()!;
            var both = JsonDocument.ParseValue(ref reader).RootElement;
            return both.GetProperty(english ? "en" : "zh").GetString()!;
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    sealed class Awards : JsonConverter<CSBootyAwardList>
    {
        public override CSBootyAwardList Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Players.Rewards.List([
                .. JsonSerializer
                    .Deserialize<int[][]>(ref reader)!
                    .Select(award => new CSBootyAwardItem
                    {
                        AwardItemType = award[0],
                        AwardItemID = award[1],
                        AwardItemCnt = award[2],
                    }),
            ]);

        public override void Write(Utf8JsonWriter writer, CSBootyAwardList value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }
}
