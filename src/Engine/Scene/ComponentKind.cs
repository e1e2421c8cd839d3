/*
 * Reads by reflection which passes a component class takes part in and in what order, and keeps
 * the answer in a shared table. Pass.Join goes by Passes, the sorting of a pass by Order.
 */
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
        byte passes = 0;
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
        Join(PassKind.Fixed, Overrides(type, "OnFixed"));
        Join(PassKind.Update, Overrides(type, "OnUpdate"));
        Join(PassKind.Late, Overrides(type, "OnLate"));
        Join(PassKind.Move, type.IsAssignableTo(typeof(IMoved)));
        Join(PassKind.Draw, type.IsAssignableTo(typeof(IDrawn)));
        Join(PassKind.View, type == typeof(Camera));
        Join(PassKind.Layout, type.IsAssignableTo(typeof(IPlaces)) || type == typeof(FitSize));

        Passes = passes;

        // The pass number is the bit number: overriding OnUpdate (1) and OnLate (2) gives 2 + 4 =
        // 6.
        void Join(PassKind pass, bool joins) => passes |= (byte)(joins ? 1 << (int)pass : 0);
    }

    /// <summary>
    /// An override in a class between Component and this one counts too, since the method found is
    /// then declared there.
    /// </summary>
    static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])?.DeclaringType != typeof(Component);
}
