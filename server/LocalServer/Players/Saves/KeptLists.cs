using System.Text.Json;
using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>Writes the lists of messages as plain ones.</summary>
sealed class KeptLists : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ProtoList<>);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type.GetGenericArguments()))!;

    sealed class Of<T> : JsonConverter<ProtoList<T>>
        where T : class, new()
    {
        public override ProtoList<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<T[]>(ref reader, options)!;

        public override void Write(Utf8JsonWriter writer, ProtoList<T> list, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, list.ToArray(), options);
    }
}
