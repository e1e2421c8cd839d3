/*
 * Converts between JSON text and the DJsonData tree. Read turns a parsed document into plain
 * dictionaries, lists and values, and Write walks the same shapes back into text. The two must
 * agree on these types: a container that Read makes needs a matching case in Write.
 */
using System.Text;
using System.Text.Json;

namespace GameNative;

public sealed class JsonImp : IJson
{
    /// <summary>
    /// Null means either broken text or a value that IsComplexData does not accept.
    /// </summary>
    public DJsonData? Deserialize(string json)
    {
        try
        {
            using var document = JsonDocument.Parse(StringUtility.RemoveUtf8Bom(json));
            // The document is disposed on return, so Read copies the values out and keeps no
            // JsonElement.
            object? value = Read(document.RootElement);
            return DJsonData.IsComplexData(value) ? new DJsonData(value) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        } // the second: half a letter
    }

    /// <summary>
    /// Whole numbers that fit become long and others double: 12 is a long, 12.5 a double. The cast
    /// to object is needed, for without it both branches would take the common type double and 12
    /// would come out as 12.0.
    /// </summary>
    static object? Read(JsonElement e) =>
        e.ValueKind switch
        {
            JsonValueKind.Object => ReadObject(e),
            JsonValueKind.Array => e.EnumerateArray().Select(Read).ToList(),
            JsonValueKind.String => e.GetString(),
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            JsonValueKind.Number => e.TryGetInt64(out long whole) ? (object)whole : e.GetDouble(),
            _ => null,
        };

    /// <summary>
    /// Keeps the keys in the order of the text. If a key comes twice, the later value takes the
    /// earlier one's place: a=1, b=2, a=3 gives a=3, b=2.
    /// </summary>
    static OrderedDictionary<string, object?> ReadObject(JsonElement e)
    {
        var all = new OrderedDictionary<string, object?>();
        foreach (var p in e.EnumerateObject())
            all[p.Name] = Read(p.Value);
        return all;
    }

    public string? Serialize(DJsonData jsonData)
    {
        if (jsonData.GetJsonDataObject() == null)
            return null;
        using var stream = new MemoryStream();
        // The inner using must end before the stream is read, as disposing the writer flushes its
        // last bytes. The relaxed encoder leaves most letters outside ASCII as they are, without
        // escapes.
        using (
            var writer = new Utf8JsonWriter(
                stream,
                new JsonWriterOptions { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }
            )
        )
            Write(writer, jsonData);
        return Encoding.UTF8.GetString(stream.ToArray());
    }

    /// <summary>
    /// DJsonData is unwrapped and its content written by the same method. Null and plain values, as
    /// well as lists of another element type, fall to the serializer.
    /// </summary>
    static void Write(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case DJsonData data:
                Write(writer, data.GetJsonDataObject());
                break;
            case IEnumerable<KeyValuePair<string, object?>> map:
                writer.WriteStartObject();
                foreach (var (key, item) in map)
                {
                    writer.WritePropertyName(key);
                    Write(writer, item);
                }
                writer.WriteEndObject();
                break;
            case List<object?> list:
                writer.WriteStartArray();
                foreach (object? item in list)
                    Write(writer, item);
                writer.WriteEndArray();
                break;
            default:
                JsonSerializer.Serialize(writer, value);
                break;
        }
    }
}
