namespace LocalServer.Features;

/// <summary>Days on which company pays. Its tasks lie with those of all activities.</summary>
static class TeamLiveness
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_GROUP_ACTIVE;
    const FuncType Func = FuncType.FUNC_TYPE_GROUP_ACTIVE_ACT;

    public static void Register(Game game)
    {
        game.Open(Func);
        game.Open(Type);
        game.Owe(Type, (player, counts) => ActivityTasks.TakeRest(player, Type, counts));
    }
}
