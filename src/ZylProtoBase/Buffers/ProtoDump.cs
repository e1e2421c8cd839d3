/*
 * Turns a record into one line of text by walking it recursively. Write picks the form by runtime
 * type, and whatever is neither null, text, formattable nor a sequence is taken as a record, whose
 * public fields and writable properties FieldsOf finds by reflection. WriteAll sets the commas for
 * lists and records alike, and calls back into Write for each nested value.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace ProtoBase;

/// <summary>A record as text, for developers. Dump a copy (<see cref="ProtoCopy.Keep"/>): its arrays end where their counts do.</summary>
public static class ProtoDump
{
    public static string Dump(this ProtoBaseStruct record)
    {
        var text = new StringBuilder(record.GetType().Name).Append(' ');
        Write(text, record);
        return text.ToString();
    }

    static void Write(StringBuilder text, object? value)
    {
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            // Has to stand before the sequence case: a string is also a sequence of characters and
            // would come out as a list.
            case string words:
                text.Append('"').Append(words).Append('"');
                break;
            // Invariant culture keeps the text the same on every machine, with 1.5 never becoming
            // 1,5.
            case IFormattable number:
                text.Append(number.ToString(null, CultureInfo.InvariantCulture));
                break;
            case IEnumerable list:
                text.Append('[');
                // Cast boxes the elements, since an array of numbers is no sequence of objects.
                WriteAll(text, list.Cast<object?>(), item => Write(text, item));
                text.Append(']');
                break;
            default:
                text.Append("{ ");
                WriteAll(text, FieldsOf(value.GetType()), field =>
                {
                    text.Append(field.Name).Append(": ");
                    Write(text, field.Get(value));
                });
                text.Append(" }");
                break;
        }
    }

    static void WriteAll<T>(StringBuilder text, IEnumerable<T> items, Action<T> write)
    {
        bool first = true;
        foreach (var item in items)
        {
            if (!first)
                text.Append(", ");
            first = false;
            write(item);
        }
    }

    /// <summary>Fields in the order of the wire; then the large arrays, which stand behind properties.</summary>
    static IEnumerable<(string Name, Func<object, object?> Get)> FieldsOf(Type type) =>
        type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
            .Where(m => m is FieldInfo or PropertyInfo { CanWrite: true })
            .OrderBy(m => m.MetadataToken)
            .Select(m => (m.Name, (Func<object, object?>)(m is FieldInfo f ? f.GetValue : ((PropertyInfo)m).GetValue)));
}
