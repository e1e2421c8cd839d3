/*
 * Parses a skill's JSON straight into its records, whose fields it finds by reflection. Read
 * starts ReadAsset, which goes down through ReadRecord, ReadField, ReadValue and ReadArray; one
 * Utf8JsonReader is passed by reference all the way, entering a value on its first token and
 * leaving it on its last. A value that does not fit comes back as null and leads to Fault, which
 * marks the current element so that ReadArray drops it. A derived reader can change these steps
 * through the virtual methods.
 */
using System.Reflection;
using System.Text.Json;

namespace BattleCore;

/// <summary>
/// Reads a skill's display data. Its records are the schema: keys are field names, what is missing keeps its default.
/// An element with a value that it cannot hold is left out, the rest of the skill plays.
/// </summary>
public class SkillDispReader
{
    private static readonly JsonReaderOptions s_options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Belongs to the element being read: ReadArray clears it before each one, and Fault may set it
    /// from any depth inside.
    /// </summary>
    private bool m_isElementFaulty;

    /// <summary>The stored form; null when it is no display data at all.</summary>
    public static SkillDispData? Read(ReadOnlySpan<byte> json, out int skillDispId)
    {
        try
        {
            var (id, data) = new SkillDispReader().ReadAsset(json);
            skillDispId = id;
            return data;
        }
        catch (JsonException e)
        {
            // Only broken JSON ends here; a value that does not fit costs no more than its field
            // or element.
            BLogger.Warning("skill display data is broken: {0}", e.Message);
            skillDispId = 0;
            return null;
        }
    }

    protected (int id, SkillDispData data) ReadAsset(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json, s_options);
        int id = 0;
        var data = new SkillDispData();
        reader.Read();
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("no object");
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            // Moves from the key to its value; the loop's own Read then finds the next key or the
            // closing brace.
            reader.Read();
            // An id that is missing or no whole number becomes 0 without a warning.
            if (key == "m_skillDispId")
                id = (int)(ReadValue(ref reader, typeof(int)) ?? 0);
            else if (key == "m_skillDispData" && reader.TokenType == JsonTokenType.StartObject)
                ReadRecord(ref reader, data);
            else
                Unknown(ref reader, key);
        }
        return (id, data);
    }

    /// <summary>Called before a record is read, with the place where it begins.</summary>
    protected virtual void BeginRecord(DDataPropertyBase record, long position) { }

    protected virtual void Fault(long position, string message)
    {
        m_isElementFaulty = true;
        BLogger.Warning("skill display data, byte {0}: {1}", position, message);
    }

    /// <summary>A key that no field has. Stored data can be newer than the game.</summary>
    protected virtual void Unknown(ref Utf8JsonReader reader, string key) => reader.Skip();

    protected virtual object? ReadEnum(ref Utf8JsonReader reader, Type type)
    {
        if (reader.TokenType != JsonTokenType.Number || !reader.TryGetInt32(out int number))
            return null;
        object value = Enum.ToObject(type, number);
        // Numbers without a member are refused, and so would be a combination of flags.
        return Enum.IsDefined(type, value) ? value : null;
    }

    /// <summary>
    /// A fixed-point number is stored as an object with its raw 64-bit value, not as a decimal.
    /// Other keys are passed over; without a raw value the result is null.
    /// </summary>
    protected virtual FP? ReadFixed(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            return null;
        FP? value = null;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isRaw = reader.ValueTextEquals("_serializedValue"u8);
            reader.Read();
            if (isRaw && reader.TokenType == JsonTokenType.Number && reader.TryGetInt64(out long raw))
                value = FP.FromRaw(raw);
            else
                reader.Skip();
        }
        return value;
    }

    /// <summary>
    /// Expects the reader on the opening brace and leaves it on the closing one. A field whose key
    /// is missing or null keeps what the record already has.
    /// </summary>
    private void ReadRecord(ref Utf8JsonReader reader, DDataPropertyBase record)
    {
        BeginRecord(record, reader.TokenStartIndex);
        var fields = DDataPropertyBase.FieldsOf(record.GetType());
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var field = FindField(fields, ref reader);
            // The name becomes a string only when no field has it, and this must happen before
            // Read moves on to the value.
            string? key = field == null ? reader.GetString() : null;
            reader.Read();
            if (field == null)
                Unknown(ref reader, key!);
            else if (reader.TokenType != JsonTokenType.Null)
                ReadField(ref reader, record, field);
        }
    }

    private void ReadField(ref Utf8JsonReader reader, DDataPropertyBase record, FieldInfo field)
    {
        var type = field.FieldType;
        if (type.IsAssignableTo(typeof(DDataPropertyBase)) && reader.TokenType == JsonTokenType.StartObject)
        {
            // Filled in place, so that defaults which the owning record gave its nested one
            // survive missing keys.
            var nested = (DDataPropertyBase?)field.GetValue(record) ?? (DDataPropertyBase)Activator.CreateInstance(type)!;
            ReadRecord(ref reader, nested);
            field.SetValue(record, nested);
            return;
        }
        // Taken now, because ReadValue moves the reader on and the warning should point to where
        // the value began.
        long position = reader.TokenStartIndex;
        object? value = ReadValue(ref reader, type);
        if (value != null)
            field.SetValue(record, value);
        else
            Fault(position, $"{field.Name} needs {Describe(type)}");
    }

    /// <summary>Null when the text holds no such value.</summary>
    private object? ReadValue(ref Utf8JsonReader reader, Type type)
    {
        object? value = null;
        if (type == typeof(FP))
            value = ReadFixed(ref reader);
        else if (type.IsEnum)
            value = ReadEnum(ref reader, type);
        else if (type == typeof(TSVector))
            value = ReadVector(ref reader);
        else if (type.IsArray)
            value = ReadArray(ref reader, type.GetElementType()!);
        else if (type == typeof(string))
            value = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
        else if (type == typeof(bool))
            value = ReadFlag(ref reader);
        else if (reader.TokenType == JsonTokenType.Number && reader.TryGetInt64(out long number))
            value = Whole(type, number);
        // Skip passes over a whole object or list but does nothing on a single value or a closing
        // brace, so the reader stands at the value's end however far the attempt got.
        if (value == null)
            reader.Skip();
        return value;
    }

    /// <summary>The stored form knows flags as numbers too.</summary>
    private static object? ReadFlag(ref Utf8JsonReader reader) =>
        reader.TokenType switch
        {
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            JsonTokenType.Number when reader.TryGetInt32(out int number) && number is 0 or 1 => number == 1,
            _ => null,
        };

    /// <summary>
    /// Checks the range before the cast, which could otherwise wrap: 256 for a byte gives null, not
    /// 0. A type not listed throws, and Read does not catch that, so a record field of a new number
    /// type needs a branch here.
    /// </summary>
    private static object? Whole(Type type, long number)
    {
        if (type == typeof(int))
            return number is >= int.MinValue and <= int.MaxValue ? (int)number : null;
        if (type == typeof(uint))
            return number is >= 0 and <= uint.MaxValue ? (uint)number : null;
        if (type == typeof(byte))
            return number is >= 0 and <= byte.MaxValue ? (byte)number : null;
        throw new NotSupportedException(type.Name);
    }

    /// <summary>
    /// A missing axis stays 0, but a bad value or an unknown key spoils the whole vector. Reading
    /// goes on even then, so that the reader still reaches the closing brace.
    /// </summary>
    private TSVector? ReadVector(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            return null;
        var vector = TSVector.zero;
        bool isValid = true;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string key = reader.GetString()!;
            reader.Read();
            var value = ReadFixed(ref reader);
            if (value == null)
                reader.Skip();
            isValid &= value != null && key is "x" or "y" or "z";
            if (key == "x")
                vector.x = value ?? FP.Zero;
            else if (key == "y")
                vector.y = value ?? FP.Zero;
            else if (key == "z")
                vector.z = value ?? FP.Zero;
        }
        return isValid ? vector : null;
    }

    /// <summary>
    /// The result replaces the field's default array. A bad entry in a plain list is left out and,
    /// through Fault, costs the element around it as well; in a list of elements only the bad one
    /// is lost.
    /// </summary>
    private Array? ReadArray(ref Utf8JsonReader reader, Type type)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            return null;
        bool isRecord = type.IsAssignableTo(typeof(DDataPropertyBase));
        bool isElement = type.IsAssignableTo(typeof(SkillBaseElemData));
        var values = new List<object>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            long position = reader.TokenStartIndex;
            // Other lists leave the mark alone: a fault in a list within an element must last
            // until that element is judged.
            if (isElement)
                m_isElementFaulty = false;
            object? value = null;
            if (!isRecord)
                value = ReadValue(ref reader, type);
            else if (reader.TokenType == JsonTokenType.StartObject)
            {
                value = Activator.CreateInstance(type);
                ReadRecord(ref reader, (DDataPropertyBase)value!);
            }
            else
                reader.Skip();
            if (value == null)
                Fault(position, $"the list holds {Describe(type)}");
            else if (!isElement || !m_isElementFaulty)
                values.Add(value);
        }
        // The field needs an array of its exact entry type, which the list of objects cannot give.
        var array = Array.CreateInstance(type, values.Count);
        for (int i = 0; i < values.Count; i++)
            array.SetValue(values[i], i);
        return array;
    }

    private static FieldInfo? FindField(FieldInfo[] fields, ref Utf8JsonReader reader)
    {
        foreach (var field in fields)
            if (reader.ValueTextEquals(field.Name))
                return field;
        return null;
    }

    private static string Describe(Type type)
    {
        // Names at most eight members, so the list in a warning can be incomplete.
        if (type.IsEnum)
            return string.Join(", ", Enum.GetNames(type).Take(8));
        if (type.IsArray)
            return "a list";
        if (type == typeof(FP))
            return "a number";
        if (type == typeof(TSVector))
            return "x, y and z";
        if (type == typeof(string))
            return "a text";
        if (type == typeof(bool))
            return "true or false";
        if (type.IsAssignableTo(typeof(DDataPropertyBase)))
            return "an object";
        return "a whole number";
    }
}
