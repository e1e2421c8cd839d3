using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What the tasks of the day bring together: their points open boxes, the last of which holds vouchers.</summary>
static class DailyTasks
{
    const string Known = "daily score";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_DAILY_TASK);
        game.OweDay(
            (player, day) =>
            {
                int score = Points(ActivityTasks.Finished(player, ActivityTaskType.Daily, day));
                return Boxes(player).Select(box => new Claim(Key(box), score >= box.ActiveScore, box.BootyAwardList.AwardItem));
            }
        );
        game.Entered += player =>
        {
            var boxes = Boxes(player);
            player.Push(new CSNotifyDailyTaskCfg { ProgressAwardList = [.. boxes] });
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.Role!.HasNews(Known, Score(player)))
                Tell(player);
        };
        game.Rule<CSDailyTaskRecvProgressAwardReq, CSDailyTaskRecvProgressAwardRes>(
            (player, role, q, reply) =>
            {
                if (Boxes(player).FirstOrDefault(box => box.ActiveScore == q.ActiveScore) is not { } box || Score(player) < box.ActiveScore)
                    return Refusal.NotAllowed;
                if (IsTaken(role, box))
                    return Refusal.TakenAlready;
                role.Counts.Add(Key(box));
                reply.BootyAwardList = Rewards.Grant(player, box.BootyAwardList.AwardItem);
                return Refusal.None;
            },
            Tell
        );
    }

    static IReadOnlyList<CSDailyTaskProgressAward> Boxes(Player player) =>
        player.Server.Authored.List<CSDailyTaskProgressAward>("DailyBoxes");

    static string Key(CSDailyTaskProgressAward box) => $"daily box {box.ActiveScore}";

    static bool IsTaken(Role role, CSDailyTaskProgressAward box) => role.Counts.Today(Key(box)) > 0;

    static int Score(Player player) => Points(ActivityTasks.Taken(player, ActivityTaskType.Daily));

    static int Points(IEnumerable<CSTaskConfigEntry> tasks) => tasks.Sum(task => task.TaskAward.Param.FirstOrDefault());

    static void Tell(Player player)
    {
        int score = Score(player);
        player.Role!.Told(Known, score);
        int[] taken = [.. Boxes(player).Where(box => IsTaken(player.Role!, box)).Select(box => box.ActiveScore)];
        player.Push(new CSNotifyDailyTaskData { ActiveScore = score, RecvProgressList = taken });
    }
}
