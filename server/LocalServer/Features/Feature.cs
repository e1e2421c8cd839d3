using System.Reflection;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A feature is a static class of this folder with a method Register, which says what it answers and opens.
/// With a method Bonuses it also makes the hero stronger, with Equip it goes into his fights, with BattleSkills it lends him
/// skills there. All are found by their names: no list holds them.
/// </summary>
static class Feature
{
    public static readonly Action<Game>[] All = Find<Action<Game>>("Register");
    public static readonly Func<Role, Tables, IEnumerable<ResAttrImpactData>>[] Bonuses = Find<
        Func<Role, Tables, IEnumerable<ResAttrImpactData>>
    >("Bonuses");

    public static readonly Func<Role, Tables, IEnumerable<uint>>[] BattleSkills = Find<Func<Role, Tables, IEnumerable<uint>>>(
        "BattleSkills"
    );
    public static readonly Action<Role, Tables, CSLevelActorBaseData>[] Equips = Find<Action<Role, Tables, CSLevelActorBaseData>>("Equip");

    static T[] Find<T>(string name)
        where T : Delegate =>
        [
            .. typeof(Feature)
                .Assembly.GetTypes()
                .Where(type =>
                    type is { IsAbstract: true, IsSealed: true } && type.Namespace == typeof(Feature).Namespace && type != typeof(Feature)
                )
                .OrderBy(type => type.Name, StringComparer.Ordinal)
                .Select(type => type.GetMethod(name, BindingFlags.Public | BindingFlags.Static))
                .OfType<MethodInfo>()
                .Select(method => method.CreateDelegate<T>()),
        ];
}
