/*
 * Turns row objects into the binary tables that the battle reads, and makes its singletons load
 * again. SetRows writes a header and then the public fields of the rows, and stores the bytes
 * under the type's name, by which the host finds a file. It leaves loaded tables alone, so it must
 * come before the first read or after ForgetAll; SetParam forgets its own table.
 */
using System.Buffers.Binary;
using System.Reflection;
using ResDef;
using ZylFixLib;

namespace BattleCore.Tests.Base;

/// <summary>Gives the battle tables that a test writes as rows.</summary>
internal static class TestTables
{
    private const uint Tag = 11759;

    public static void SetRows<T>(this TestHost host, params T[] rows)
        where T : class
    {
        var bytes = new List<byte>();
        foreach (uint value in new uint[] { Tag, 0, 0, (uint)rows.Length, 0 })
            Write(bytes, value);
        foreach (T row in rows)
            Write(bytes, row);
        host.Tables[typeof(T).Name] = [.. bytes];
    }

    /// <summary>
    /// The table then holds this one row, so a parameter set earlier in the same way is gone.
    /// </summary>
    public static void SetParam(this TestHost host, FuncIdDef id, FP value)
    {
        host.SetRows(new FuncParamConfig { FuncID = (int)id, FuncVal = value });
        Forget(typeof(FSingleton<ParamConfigMgr>));
    }

    /// <summary>
    /// The closed FSingleton&lt;&gt; bases in the battle's assembly. Open generic ones are left out
    /// because their static field cannot be set.
    /// </summary>
    private static readonly Type[] s_singletons =
    [
        .. typeof(SkillConfigMgr)
            .Assembly.GetTypes()
            .Select(type => type.BaseType)
            .OfType<Type>()
            .Where(parent =>
                parent.IsGenericType && parent.GetGenericTypeDefinition() == typeof(FSingleton<>) && !parent.ContainsGenericParameters
            ),
    ];

    /// <summary>Tables are read once in a process; a test with tables of its own forgets those of the last one.</summary>
    public static void ForgetAll() => Array.ForEach(s_singletons, Forget);

    /// <summary>
    /// The field is found by name, so renaming sInstance in FSingleton breaks this with a null
    /// reference.
    /// </summary>
    private static void Forget(Type singleton) =>
        singleton.GetField("sInstance", BindingFlags.NonPublic | BindingFlags.Static)!.SetValue(null, null);

    private static void Write(List<byte> to, object value)
    {
        switch (value)
        {
            case byte number:
                to.Add(number);
                break;
            case short number:
                WriteNumber(to, number, 2);
                break;
            case ushort number:
                WriteNumber(to, number, 2);
                break;
            case int number:
                WriteNumber(to, number, 4);
                break;
            case uint number:
                WriteNumber(to, number, 4);
                break;
            case long number:
                WriteNumber(to, number, 8);
                break;
            case FP number:
                WriteNumber(to, number.RawValue, 8);
                break;
            // The length counts the closing zero: "ab" is written as 3, the two letters and 0.
            case string text:
                byte[] utf8 = System.Text.Encoding.UTF8.GetBytes(text);
                WriteNumber(to, utf8.Length + 1, 4);
                to.AddRange(utf8);
                to.Add(0);
                break;
            // No count is written, so an array in a row needs exactly as many items as the reader
            // takes.
            case Array list:
                foreach (object item in list)
                    Write(to, item);
                break;
            // Rows and nested objects go out field by field in the order reflection gives. A field
            // that is null throws here, so strings and arrays must be set.
            default:
                foreach (FieldInfo field in value.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
                    Write(to, field.GetValue(value)!);
                break;
        }
    }

    /// <summary>
    /// Keeps the low bytes, highest first: 300 in two bytes is 1, 44, and -1 is 255, 255.
    /// </summary>
    private static void WriteNumber(List<byte> to, long number, int width)
    {
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteInt64BigEndian(bytes, number);
        to.AddRange(bytes[(8 - width)..]);
    }
}
