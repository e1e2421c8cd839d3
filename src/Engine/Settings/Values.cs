/*
 * Turns the text of template files into values of a wanted type. `TryParse` chooses by type, and a
 * parser that fails leaves null, which ends as false. Types without a parser of their own are
 * loaded as assets when the text starts with an at sign, or else read as lists whose items go
 * through `TryParse` again. Numbers use the invariant culture, so a template reads the same
 * whatever the user's language.
 */
using System.Collections;
using System.Globalization;

namespace Engine;

/// <summary>Values as template files write them, by the type of the member they are for.</summary>
static class Values
{
    /// <summary>Not for nodes and components: those are looked up when the whole template stands.</summary>
    public static bool TryParse(string text, Type type, out object? value)
    {
        // `int?` is parsed as `int`.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Missing parts are filled in for some types: "(1, 0, 0)" is a colour with alpha 1, and
        // "1, 2" as a `Vector3` has z 0. `Vector2`, `Vector4`, `Rect` and `Quaternion` need their
        // exact count.
        value = null;
        if (type == typeof(string))
            value = text;
        else if (type == typeof(bool))
            value = bool.TryParse(text, out var b) ? b : null;
        else if (type == typeof(int))
            value = int.TryParse(text, CultureInfo.InvariantCulture, out var i) ? i : null;
        else if (type == typeof(float))
            value = Number(text) is var f && float.IsNaN(f) ? null : f;
        else if (type == typeof(double))
            value = double.TryParse(text, CultureInfo.InvariantCulture, out var d) ? d : null;
        else if (type.IsEnum)
            value = Enum.TryParse(type, text, true, out var e) ? e : null;
        else if (type == typeof(Color))
            value =
                Color.TryParse(text, out var c) ? c
                : Numbers(text) is [var r, var g, var l, ..] n ? new Color(r, g, l, n.Length > 3 ? n[3] : 1)
                : null;
        else if (type == typeof(Vector2))
            value = Numbers(text) is [var x, var y] ? new Vector2(x, y) : null;
        else if (type == typeof(Vector3))
            value = Numbers(text) is [var x, var y, ..] n ? new Vector3(x, y, n.Length > 2 ? n[2] : 0) : null;
        else if (type == typeof(Vector4))
            value = Numbers(text) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null;
        else if (type == typeof(Rect))
            value = Numbers(text) is [var x, var y, var w, var h] ? new Rect(x, y, w, h) : null;
        else if (type == typeof(Quaternion))
            value = Numbers(text) is [var x, var y, var z] ? Calc.FromEuler(new(x, y, z)) : null;
        else if (text.StartsWith('@'))
        {
            value = Assets.Load(text[1..], type);
            // True even when the load gave null, so callers must expect null here.
            return true;
        }
        else if (ItemType(type) is { } item)
            return TryParseList(text, type, item, out value);
        return value is not null;
    }

    public static Type? ItemType(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        // A string can be enumerated but is not generic, so it does not count as a list.
        return type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>
    /// "(a, b,,c)" gives a, b and c.
    /// </summary>
    public static IEnumerable<string> Items(string text) =>
        text.Trim('(', ')').Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    public static object MakeList(Type type, Type item, IReadOnlyList<object?> items)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var list = (IList)Activator.CreateInstance(type)!;
            foreach (var one in items)
                list.Add(one);
            return list;
        }
        // Also serves members typed as an interface such as `IReadOnlyList<T>`, which an array
        // implements.
        var array = Array.CreateInstance(item, items.Count);
        for (var i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        return array;
    }

    static bool TryParseList(string text, Type type, Type item, out object? value)
    {
        value = null;
        var items = new List<object?>();
        foreach (var part in Items(text))
        {
            // One bad item fails the whole list, and `value` stays null. Empty text has no items
            // and gives an empty list.
            if (!TryParse(part, item, out var one))
                return false;
            items.Add(one);
        }
        value = MakeList(type, item, items);
        return true;
    }

    /// <summary>
    /// NaN stands for failure, so a written "NaN" is refused as well.
    /// </summary>
    static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var f) ? f : float.NaN;

    static float[]? Numbers(string text)
    {
        // Empty parts are kept here, unlike in `Items`: "1,,2" holds a part that is no number and
        // gives null, rather than passing for two numbers.
        var numbers = Array.ConvertAll(text.Trim('(', ')').Split(','), Number);
        return Array.Exists(numbers, float.IsNaN) ? null : numbers;
    }
}
