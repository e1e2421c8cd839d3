using System.Text.Json;
using System.Text.Json.Serialization;

namespace LocalServer;

/// <summary>
/// What the operator sets up: offers, activities, tasks and what they pay. One JSON list of records for each, in the folder World,
/// with the records' own field names. A text is {"zh": "..", "en": ".."}, an award list [[type, id, count], ..].
/// </summary>
sealed class Authored(bool english)
{
    readonly JsonSerializerOptions m_options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new Text(english), new Awards() },
    };
    readonly Dictionary<string, object> m_read = [];

    /// <summary>Shared by all players: send copies of what changes.</summary>
    public IReadOnlyList<T> List<T>(string name)
    {
        lock (m_read)
        {
            if (m_read.TryGetValue(name, out object? known)) return (List<T>)known;
            using var file = typeof(Authored).Assembly.GetManifestResourceStream($"World.{name}.json") ?? throw new FileNotFoundException(name);
            var list = JsonSerializer.Deserialize<List<T>>(file, m_options)!;
            m_read[name] = list;
            return list;
        }
    }

    sealed class Text(bool english) : JsonConverter<string>
    {
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.String) return reader.GetString()!;
            var both = JsonDocument.ParseValue(ref reader).RootElement;
            return both.GetProperty(english ? "en" : "zh").GetString()!;
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    sealed class Awards : JsonConverter<CSBootyAwardList>
    {
        public override CSBootyAwardList Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
            => Players.Rewards.List([.. JsonSerializer.Deserialize<int[][]>(ref reader)!.Select(award => new CSBootyAwardItem { AwardItemType = award[0], AwardItemID = award[1], AwardItemCnt = award[2] })]);

        public override void Write(Utf8JsonWriter writer, CSBootyAwardList value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
