/*
 * Turns JSON into the game's data classes, with converters for fixed-point numbers, points and
 * vectors. Read passes the shared Options to the serializer, which calls a converter wherever one
 * of those types occurs. Points and vectors go through ReadParts, which calls ReadNumber for each
 * part, so both spellings of a number work inside them too. Writing uses only the object forms,
 * which the readers accept.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BattleCore;

/// <summary>
/// Reads the data files of levels, colliders and skills. Keys are field names; a fixed-point number is its raw value under
/// "_serializedValue", or a plain decimal, which converts exactly; a point is an object or an array.
/// </summary>
public static class BattleJson
{
    /// <summary>
    /// The serializer ignores public fields unless IncludeFields is set. Options lock on first use,
    /// so a new converter has to be added here.
    /// </summary>
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new FPConverter(), new PointConverter(), new VectorConverter() },
    };

    public static T? Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, Options);

    /// <summary>
    /// Must leave the reader on the last token of the number, as the serializer expects of a
    /// converter and ReadParts relies on. The key inside an object is not checked: the last value
    /// wins, and an empty object gives zero.
    /// </summary>
    private static FP ReadNumber(ref Utf8JsonReader reader)
    {
        if (reader.TokenType == JsonTokenType.Number)
            return FP.FromDecimal(reader.GetDecimal());
        FP value = FP.Zero;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            reader.Read();
            value = FP.FromRaw(reader.GetInt64());
        }
        return value;
    }

    /// <summary>
    /// Scoped promises that the span is not kept in the reader; without it the callers could not
    /// pass stack memory. A part missing from the file is not written here.
    /// </summary>
    private static void ReadParts(ref Utf8JsonReader reader, scoped Span<FP> parts)
    {
        bool named = reader.TokenType == JsonTokenType.StartObject;
        // ReadNumber stops on the end of a nested number object and the next Read steps past it,
        // so that end is not mistaken for the end of the point.
        for (int i = 0; reader.Read() && reader.TokenType is not (JsonTokenType.EndObject or JsonTokenType.EndArray); i++)
        {
            int at = i;
            if (named)
            {
                // Any key other than x or y counts as the third part, so in a two-part point it
                // throws below.
                at =
                    reader.ValueTextEquals("x") ? 0
                    : reader.ValueTextEquals("y") ? 1
                    : 2;
                reader.Read();
            }
            FP part = ReadNumber(ref reader);
            if (at >= parts.Length)
                throw new JsonException("a point with too many parts");
            parts[at] = part;
        }
    }

    private sealed class FPConverter : JsonConverter<FP>
    {
        public override FP Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => ReadNumber(ref reader);

        public override void Write(Utf8JsonWriter writer, FP value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            // The raw value comes back bit for bit, with no rounding through a decimal.
            writer.WriteNumber("_serializedValue", value.RawValue);
            writer.WriteEndObject();
        }
    }

    private sealed class PointConverter : JsonConverter<TSVector2>
    {
        public override TSVector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            // The length is the limit that ReadParts enforces: a third part is an error here.
            Span<FP> parts = stackalloc FP[2];
            ReadParts(ref reader, parts);
            return new TSVector2(parts[0], parts[1]);
        }

        public override void Write(Utf8JsonWriter writer, TSVector2 value, JsonSerializerOptions options) =>
            WriteParts(writer, options, ("x", value.x), ("y", value.y));
    }

    private sealed class VectorConverter : JsonConverter<TSVector>
    {
        public override TSVector Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            Span<FP> parts = stackalloc FP[3];
            ReadParts(ref reader, parts);
            return new TSVector(parts[0], parts[1], parts[2]);
        }

        public override void Write(Utf8JsonWriter writer, TSVector value, JsonSerializerOptions options) =>
            WriteParts(writer, options, ("x", value.x), ("y", value.y), ("z", value.z));
    }

    private static void WriteParts(Utf8JsonWriter writer, JsonSerializerOptions options, params ReadOnlySpan<(string Name, FP Value)> parts)
    {
        writer.WriteStartObject();
        foreach ((string name, FP value) in parts)
        {
            writer.WritePropertyName(name);
            // The options must be passed on, or the part would not go through FPConverter.
            JsonSerializer.Serialize(writer, value, options);
        }
        writer.WriteEndObject();
    }
}
