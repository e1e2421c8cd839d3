using System.Collections.Concurrent;
using System.Reflection;

namespace BattleCore;

/// <summary>How <see cref="DDataPropertyBase.Clone"/> treats a field that does not follow the rule of its type.</summary>
public enum CopyRule
{
    /// <summary>The copy keeps its own value.</summary>
    Skip,

    /// <summary>Both records refer to the same nested record.</summary>
    Share,
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class CopiedAttribute(CopyRule rule) : Attribute
{
    public CopyRule Rule => rule;
}

/// <summary>
/// A record of a skill's display data. Its public fields are the stored form: names, order and defaults are the format.
/// </summary>
public abstract class DDataPropertyBase
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> s_fields = new();

    /// <summary>The stored fields of a record, those of its base classes first.</summary>
    public static FieldInfo[] FieldsOf(Type type) => s_fields.GetOrAdd(type, static t =>
        {
            var own = t.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
            return t.BaseType == typeof(DDataPropertyBase) || t.BaseType == null ? own : [.. FieldsOf(t.BaseType), .. own];
        });

    /// <summary>
    /// Takes over the values of a record of the same class: plain values as they are, nested records into this record's
    /// own ones, arrays as new arrays of the same entries. Sub-skills depend on what a field leaves out.
    /// </summary>
    public virtual void Clone(DDataPropertyBase src)
    {
        foreach (var field in FieldsOf(GetType()))
        {
            var rule = field.GetCustomAttribute<CopiedAttribute>()?.Rule;
            if (rule == CopyRule.Skip)
                continue;
            object? value = field.GetValue(src);
            if (value is DDataPropertyBase nested && rule == null)
                ((DDataPropertyBase)field.GetValue(this)!).Clone(nested);
            else
                field.SetValue(this, value is Array array ? array.Clone() : value);
        }
    }
}
