/*
 * Finds by reflection the members of a type that can be read and set by name, and wraps them as
 * `Setting` objects. `Of` collects them once for a type and caches the array, which `Find`
 * searches. `Copy` carries a value to another object and redirects references through a map from
 * originals to copies, while `Renew` later refreshes plain values that differ. Properties go
 * through typed delegates, fields through plain reflection.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace Engine;

/// <summary>A member that template files set, copies take over and animation tracks drive.</summary>
abstract class Setting(string name, Type type)
{
    static readonly ConcurrentDictionary<Type, Setting[]> known = new();

    public readonly string Name = name;
    public readonly Type Type = type;

    public abstract object? Get(object owner);
    public abstract void Set(object owner, object? value);

    /// <summary>References into the source go to its copy.</summary>
    public abstract void Copy(object from, object to, IReadOnlyDictionary<EngineObject, EngineObject> copies);

    /// <summary>A plain value that has changed since the copy was made is taken again.</summary>
    public virtual void Renew(object from, object to) { }

    /// <summary>Those of the class itself first: a widget's range stands before its value.</summary>
    public static Setting[] Of(Type type) => known.GetOrAdd(type, static t => [.. Collect(t)]);

    public static Setting? Find(Type type, string name)
    {
        foreach (var setting in Of(type))
            if (setting.Name == name)
                return setting;
        return null;
    }

    static IEnumerable<Setting> Collect(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // The walk goes from the class up to its bases, so an overriding or hiding member is met
        // first and the base one of that name is skipped.
        var names = new HashSet<string>();
        for (var t = type; t is not null && t != typeof(Component) && t != typeof(EngineObject) && t != typeof(object); t = t.BaseType)
        {
            foreach (var p in t.GetProperties(own))
                if (IsSetting(p, t) && names.Add(p.Name))
                    yield return Make(typeof(PropertySetting<,>), t, p.PropertyType, p);
            foreach (var f in t.GetFields(own))
                if (f.IsDefined(typeof(SettingAttribute)) && names.Add(f.Name))
                    yield return new FieldSetting(f);
        }
    }

    static bool IsSetting(PropertyInfo p, Type owner)
    {
        if (!p.CanRead || !p.CanWrite || p.GetIndexParameters().Length > 0)
            return false;
        // Public read and write access is enough for the engine's own classes; those of other
        // assemblies must carry the attribute.
        return p.IsDefined(typeof(SettingAttribute))
            || owner.Assembly == typeof(Setting).Assembly && p.GetMethod!.IsPublic && p.SetMethod!.IsPublic;
    }

    static Setting Make(Type open, Type owner, Type value, PropertyInfo p) =>
        (Setting)Activator.CreateInstance(open.MakeGenericType(owner, value), p)!;

    protected static object? Point(object? value, IReadOnlyDictionary<EngineObject, EngineObject> copies)
    {
        // An object outside the copied set is not in the map and stays as it is, so copy and
        // source both refer to it.
        if (value is EngineObject o)
            return copies.GetValueOrDefault(o, o);
        if (value is Array array)
        {
            // Cloned so that copy and source do not share one array. Value elements need no
            // redirecting, and arrays of higher rank are not walked, since a single index cannot
            // address them.
            var copy = (Array)array.Clone();
            if (!copy.GetType().GetElementType()!.IsValueType && copy.Rank == 1)
                for (var i = 0; i < copy.Length; i++)
                    copy.SetValue(Point(copy.GetValue(i), copies), i);
            return copy;
        }
        // Null ends here too. Collections other than arrays and `List<>` are passed on as the same
        // object.
        if (value is not IList list || !value.GetType().IsGenericType || value.GetType().GetGenericTypeDefinition() != typeof(List<>))
            return value;
        var items = (IList)Activator.CreateInstance(value.GetType())!;
        foreach (var item in list)
            items.Add(Point(item, copies));
        return items;
    }
}

sealed class FieldSetting(FieldInfo field) : Setting(field.Name, field.FieldType)
{
    public override object? Get(object owner) => field.GetValue(owner);

    public override void Set(object owner, object? value) => field.SetValue(owner, value);

    public override void Copy(object from, object to, IReadOnlyDictionary<EngineObject, EngineObject> copies) =>
        Set(to, Point(Get(from), copies));
}

sealed class PropertySetting<TOwner, TValue>(PropertyInfo p) : Setting(p.Name, typeof(TValue))
    where TOwner : class
{
    /// <summary>
    /// Types that `Point` would hand back unchanged; skipping it also spares boxing the value.
    /// </summary>
    static readonly bool plain =
        typeof(TValue).IsValueType || typeof(TValue) == typeof(string) || typeof(TValue).IsAssignableTo(typeof(Asset));

    public readonly Func<TOwner, TValue> Read = p.GetMethod!.CreateDelegate<Func<TOwner, TValue>>();
    public readonly Action<TOwner, TValue> Write = p.SetMethod!.CreateDelegate<Action<TOwner, TValue>>();

    public override object? Get(object owner) => Read((TOwner)owner);

    /// <summary>
    /// Null for a value type that is not nullable throws in the cast.
    /// </summary>
    public override void Set(object owner, object? value) => Write((TOwner)owner, (TValue)value!);

    public override void Copy(object from, object to, IReadOnlyDictionary<EngineObject, EngineObject> copies)
    {
        var value = Read((TOwner)from);
        Write((TOwner)to, plain ? value : (TValue)Point(value, copies)!);
    }

    public override void Renew(object from, object to)
    {
        // A list is a new object after `Copy` and would differ by reference each time, so only
        // plain values are compared.
        if (!plain)
            return;
        var value = Read((TOwner)from);
        // The setter is not run for an equal value, which spares its side effects.
        if (!EqualityComparer<TValue>.Default.Equals(value, Read((TOwner)to)))
            Write((TOwner)to, value);
    }
}
