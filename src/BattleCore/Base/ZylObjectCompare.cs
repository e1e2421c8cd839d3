/*
 * Walks two object graphs side by side and stops at the first difference, which it describes in
 * the error text. Compare decides by type: values and strings by Equals, arrays and lists item by
 * item through CompareItems, other classes field by field through CompareFields. Both helpers call
 * Compare again for each part, so the text comes from the deepest mismatch and does not name the
 * path to it.
 */
using System.Collections;
using System.Reflection;

namespace BattleCore;

/// <summary>Compares two object graphs field by field; for developers, never in a running battle.</summary>
public static class ZylObjectCompare
{
    private const BindingFlags InstanceFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static bool Compare(object? obj1, object? obj2, PbStack stack, out string error)
    {
        error = "";
        if (ReferenceEquals(obj1, obj2))
            return true;
        if (obj1 == null || obj2 == null)
            return Fail("null compare", out error);

        Type type = obj1.GetType();
        // The runtime types must be identical; a derived object does not equal one of its base
        // class.
        if (type != obj2.GetType())
            return Fail($"type compare: {type},{obj2.GetType()}", out error);
        // A struct is judged as a whole by its own Equals; its fields are not walked.
        if (type.IsValueType || obj1 is string)
            return obj1.Equals(obj2) || Fail($"value compare: {obj1}, {obj2}", out error);
        if (obj1 is Array array1)
        {
            var array2 = (Array)obj2;
            return array1.Length == array2.Length
                ? CompareItems(array1, array2, stack, out error)
                : Fail($"array len compare: {array1.Length},{array2.Length}", out error);
        }
        if (!type.IsGenericType)
            return CompareFields(type, obj1, obj2, stack, out error);
        // Entries of dictionaries are not read, so a true result says nothing about them.
        if (type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return true;
        // Two separate HashSet objects, for example, end here as a difference even with the same
        // content.
        if (type.GetGenericTypeDefinition() != typeof(List<>))
            return Fail("not support", out error);

        var list1 = (IList)obj1;
        var list2 = (IList)obj2;
        return list1.Count == list2.Count
            ? CompareItems(list1, list2, stack, out error)
            : Fail($"list count compare: {list1.Count}, {list2.Count}", out error);
    }

    /// <summary>
    /// Returns false so that callers can report and return in one expression.
    /// </summary>
    private static bool Fail(string text, out string error)
    {
        error = text;
        return false;
    }

    private static bool CompareItems(IList list1, IList list2, PbStack stack, out string error)
    {
        error = "";
        for (int i = 0; i < list1.Count; i++)
        {
            // The lists [1, 2] and [1, 3] stop at index 1 with "value compare: 2, 3".
            if (!Compare(list1[i], list2[i], stack, out error))
                return false;
        }
        return true;
    }

    private static bool CompareFields(Type type, object obj1, object obj2, PbStack stack, out string error)
    {
        error = "";
        // DeclaredOnly yields the fields of one class, so the walk climbs through the base types;
        // otherwise their private fields would be missed.
        for (Type? declaring = type; declaring != null; declaring = declaring.BaseType)
        {
            foreach (FieldInfo field in declaring.GetFields(InstanceFields))
            {
                if (!Compare(field.GetValue(obj1), field.GetValue(obj2), stack, out error))
                    return false;
            }
        }
        return true;
    }
}
