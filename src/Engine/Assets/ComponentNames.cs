namespace Engine;

/// <summary>Component classes by the names that template files use.</summary>
static class ComponentNames
{
    static Dictionary<string, Type>? names;

    public static Type? Find(string name) => (names ??= Collect()).GetValueOrDefault(name);

    public static void Reset() => names = null;

    static Dictionary<string, Type> Collect()
    {
        var found = new Dictionary<string, Type>();
        foreach (var assembly in new[] { typeof(Component).Assembly }.Concat(App.Options.Components ?? []))
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && type.IsAssignableTo(typeof(Component)) && type.GetConstructor([]) is not null) found.TryAdd(type.Name, type);
        return found;
    }
}
