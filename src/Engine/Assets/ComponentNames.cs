namespace Engine;

/// <summary>Component classes by the names that template files use.</summary>
static class ComponentNames
{
    static readonly Dictionary<string, Type?> names = [];

    public static Type? Find(string name)
    {
        if (!names.TryGetValue(name, out var type))
            names.Add(name, type = Look(name));
        return type;
    }

    public static void Reset() => names.Clear();

    /// <summary>In the namespace that is called like the assembly: to walk through thousands of classes takes long.</summary>
    static Type? Look(string name) =>
        new[] { typeof(Component).Assembly }
            .Concat(App.Options.Components ?? [])
            .Select(assembly => assembly.GetType($"{assembly.GetName().Name}.{name}"))
            .FirstOrDefault(type =>
                type is { IsAbstract: false } && type.IsAssignableTo(typeof(Component)) && type.GetConstructor([]) is not null
            );
}
