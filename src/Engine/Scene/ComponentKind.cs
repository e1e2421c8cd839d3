using System.Collections.Concurrent;

namespace Engine;

/// <summary>What the engine must know of a component class: its place in the passes and which it takes part in.</summary>
sealed class ComponentKind
{
    static readonly ConcurrentDictionary<Type, ComponentKind> kinds = new();

    public readonly int Order;
    public readonly byte Passes;

    public static ComponentKind Of(Type type) => kinds.GetOrAdd(type, t => new(t));

    ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        foreach (var pass in Enum.GetValues<PassKind>())
            if (Overrides(type, "On" + pass)) Passes |= (byte)(1 << (int)pass);
    }

    static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])?.DeclaringType != typeof(Component);
}
