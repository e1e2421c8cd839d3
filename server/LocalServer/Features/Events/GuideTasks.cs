using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Leads a new player on, one task after the other.</summary>
static class GuideTasks
{
    const string Click = "guide click",
        Known = "guide task";

    sealed class Plan
    {
        public Deed Deed { get; set; }
        public int Of { get; set; }
        public CSNewGuidTaskCfgEntry Task { get; set; } = new();
    }

    public static void Register(Game game)
    {
        game.Open(ActivityType.ACTIVITY_TYPE_NEW_GUIDE_TASK);
        game.Open(FuncType.FUNC_TYPE_NEW_GUIDE_TASK);
        game.Entered += player =>
        {
            player.PushShared(() => new CSNotifyNewGuidTaskCfg { TaskDataList = [.. Plans(player).Select(plan => plan.Task)] });
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (Current(player) is { } plan && player.Role!.HasNews(Known, plan.Task.TaskID, Progress(player.Role, plan)))
                Tell(player);
        };
        game.Rule<CSRecvNewGuideTaskAwardReq, CSRecvNewGuideTaskAwardRes>(
            (player, role, q, reply) =>
            {
                if (Current(player) is not { } plan || plan.Task.TaskID != q.TaskID || Progress(role, plan) < plan.Task.ProgressMax)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = Rewards.Grant(player, plan.Task.BootyAwardList.AwardItem);
                role.GuideTasksDone++;
                reply.IsLast = (byte)(Current(player) == null ? 1 : 0);
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSClickNewGuideTaskReq, CSClickNewGuideTaskRes>(
            (_, role, _, _) =>
            {
                role.Counts.Add(Click);
                return Refusal.None;
            },
            Tell
        );
    }

    static IReadOnlyList<Plan> Plans(Player player) => player.Server.Authored.List<Plan>("GuideTasks");

    static Plan? Current(Player player) => Plans(player).ElementAtOrDefault(player.Role!.GuideTasksDone);

    static long Progress(Role role, Plan plan) => Math.Min(role.Done(plan.Deed, plan.Of), plan.Task.ProgressMax);

    static void Tell(Player player)
    {
        if (Current(player) is not { } plan)
            return;
        var role = player.Role!;
        long progress = Progress(role, plan);
        role.Told(Known, plan.Task.TaskID, progress);
        player.Push(
            new CSNotifyNewGuidTaskData
            {
                TaskID = plan.Task.TaskID,
                CurProgress = (int)progress,
                CompleteTime = progress >= plan.Task.ProgressMax ? Clock.Now : 0,
                IsClick = (byte)(role.Counts.Today(Click) > 0 ? 1 : 0),
            }
        );
    }
}
