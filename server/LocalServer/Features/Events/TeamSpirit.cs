using LocalServer.Network;

namespace LocalServer.Features;

/// <summary>Days on which company pays. Its tasks lie with those of all activities.</summary>
static class TeamSpirit
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_GROUP_ACTIVE;
    const FuncType Func = FuncType.FUNC_TYPE_GROUP_ACTIVE_ACT;
    const string Called = "called to the fire";

    public static void Register(Router router)
    {
        router.Open(Func);
        router.Open(Type);
        router.Entered += player =>
        {
            var role = player.Role!;
            if (Calendar.RunOf(role, player.Server, Type) is not { } run || role.CountsIn(run).Ever(Called) > 0 || !Functions.IsOpen(role, player.Server, Func)) return;
            role.CountsIn(run).Add(Called);
            Marks.Set(player, RedNodeType.RedNodeTypeGroupActive);
        };
    }
}
