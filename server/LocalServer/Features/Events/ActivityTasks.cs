using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The task lists of activities. They belong to a day, to one run of an activity, or to the role for good.</summary>
static class ActivityTasks
{
    /// <summary>A task, and what it counts.</summary>
    sealed class Plan
    {
        public Deed Deed { get; set; }
        public int Of { get; set; }
        public bool Daily { get; set; }

        /// <summary>Hidden until this function is open; 0: from the start.</summary>
        public FuncType Func { get; set; }

        /// <summary>Only while this runs; 0: always.</summary>
        public ActivityType Activity { get; set; }

        /// <summary>Claimable only with this purchase; 0: by all.</summary>
        public uint Goods { get; set; }

        /// <summary>Its first award grows with the story: what the hero's trades need gets dearer, too.</summary>
        public bool Grows { get; set; }
        public CSTaskConfigEntry Task { get; set; } = new();

        readonly Dictionary<int, Plan> m_grown = [];
        string? m_key,
            m_before,
            m_known,
            m_stages;

        public string Key => m_key ??= $"task {Task.TaskType}.{Task.TaskID}";
        public string Known => m_known ??= $"{Key} is known";
        public string Before => m_before ??= $"before {Deed} {Of}";

        /// <summary>Some lists open stage by stage: how many of theirs have opened.</summary>
        public string Stages => m_stages ??= $"stages of {Task.TaskType}";

        /// <summary>The plan at the player's chapter.</summary>
        public Plan At(int chapter)
        {
            if (!Grows || chapter <= FirstGrowth)
                return this;
            lock (m_grown)
                return m_grown.TryGetValue(chapter, out var known) ? known : m_grown[chapter] = Grown(chapter);
        }

        Plan Grown(int chapter)
        {
            var awards = Task.TaskAward.BootyList.AwardItem;
            CSBootyAwardItem first = new()
            {
                AwardItemType = awards[0].AwardItemType,
                AwardItemID = awards[0].AwardItemID,
                AwardItemCnt = awards[0].AwardItemCnt * (chapter - FirstGrowth + ChaptersToDouble) / ChaptersToDouble,
            };
            return new()
            {
                Deed = Deed,
                Of = Of,
                Daily = Daily,
                Func = Func,
                Activity = Activity,
                Task = new()
                {
                    TaskType = Task.TaskType,
                    TaskStage = Task.TaskStage,
                    TaskID = Task.TaskID,
                    SortNO = Task.SortNO,
                    Desc = Task.Desc,
                    JumpWin = Task.JumpWin,
                    MaxProgress = Task.MaxProgress,
                    TaskAward = new()
                    {
                        BootyList = Rewards.List([first, .. awards.Skip(1)]),
                        Requirement = Task.TaskAward.Requirement,
                        Param = Task.TaskAward.Param,
                    },
                },
            };
        }
    }

    /// <summary>A task as it stands for a role.</summary>
    /// <param name="Run">Tally of the activity's run, where progress starts with it; null: all-time progress.</param>
    /// <param name="Day">The one that daily tasks are asked for.</param>
    readonly record struct Open(Plan Plan, Role Role, Tally? Run, int Day)
    {
        public CSTaskConfigEntry Task => Plan.Task;
        public Tally Counts => Run ?? Role.Counts;
        public int Stage => 1 + (int)Counts.Ever(Plan.Stages);
        public bool IsDone => Progress >= Task.MaxProgress;
        public bool IsTaken => Claim.IsTaken(Counts, Plan.Key, Plan.Daily);
        public long Progress =>
            Math.Min(
                Task.MaxProgress,
                Run?.Grown(Plan.Before, Role.Done(Plan.Deed, Plan.Of)) ?? Role.Done(Plan.Deed, Plan.Of, Plan.Daily ? Day : null)
            );

        public Claim ToClaim()
        {
            bool isReached = IsDone && Task.TaskStage <= Stage && (Plan.Goods == 0 || Charges.Has(Role, Plan.Goods));
            return new(Plan.Key, isReached, Task.TaskAward.BootyList.AwardItem, Plan.Daily);
        }
    }

    const int FirstGrowth = 3,
        ChaptersToDouble = 4;

    public static void Register(Game game)
    {
        game.Open(ActivityType.ACTIVITY_TYPE_DAILY_TASK);
        game.Entered += player =>
        {
            TellWhatThereIs(player);
            Tell(player, all: true);
        };
        game.Progressed += player => Tell(player, all: false);
        game.OweDay((player, day) => OfDay(player, day).Select(one => one.ToClaim()));
        game.Rule<CSGetTaskAwardReq, CSGetTaskAwardRes>(
            (player, _, q, reply) => Take(player, Tasks(player, q.TaskType).Where(one => one.Task.TaskID == q.TaskID), reply)
        );
        game.Rule<CSTaskOpenNextStageReq, CSTaskOpenNextStageRes>(OpenNext);
        game.Rule<CSGetAllTaskAwardReq, CSGetAllTaskAwardRes>((player, _, q, reply) => Take(player, Tasks(player, q.TaskType), reply));
    }

    /// <summary>Tasks of one type are counted in one place.</summary>
    static Refusal Take(Player player, IEnumerable<Open> asked, IAwards reply)
    {
        Open[] all = [.. asked];
        // in the order of their list: what is told apart from the rest comes from one task only
        var claims = all.OrderBy(one => one.Task.SortNO).Select(one => one.ToClaim());
        return all.Length == 0 ? Refusal.NotAllowed : Claim.Take(player, all[0].Counts, claims, reply);
    }

    static IReadOnlyList<Plan> All(Player player) => player.Server.Authored.List<Plan>("Tasks");

    /// <summary>Those that the player has now: their function is open, their activity runs. One that lingers sets none for the day.</summary>
    static IEnumerable<Open> Tasks(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        // neighbours share their function and their activity
        FuncType func = 0;
        ActivityType activity = 0;
        bool isOpen = true;
        CSActivityOpenEntry? run = null;
        foreach (var plan in All(player))
        {
            if (plan.Func != func)
            {
                func = plan.Func;
                isOpen = func == 0 || FuncOpen.IsOpen(role, server, func);
            }
            if (plan.Activity != activity)
            {
                activity = plan.Activity;
                run = activity == 0 ? null : Calendar.RunOf(role, server, activity, lingers: true);
            }
            if (!isOpen || activity != 0 && (run == null || plan.Daily && !Calendar.IsOn(run)))
                continue;
            yield return new(plan.At(role.OpenChapter - 1), role, run == null || plan.Daily ? null : role.CountsIn(run), Clock.Day);
        }
    }

    /// <summary>The daily ones that he had on a day that has passed.</summary>
    static IEnumerable<Open> OfDay(Player player, int day)
    {
        var (role, server) = (player.Role!, player.Server);
        bool hasList = FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_DAILY_TASK);
        return All(player)
            .Where(plan =>
                plan.Daily
                && (hasList || plan.Task.TaskType != (int)ActivityTaskType.Daily)
                && (plan.Func == 0 || FuncOpen.IsOpen(role, server, plan.Func))
                && (plan.Activity == 0 || HasRunSince(player, plan.Activity, day) || IsWorthKeeping(plan.Activity, day))
            )
            .Select(plan => new Open(plan.At(role.OpenChapter - 1), role, null, day));

        // tickets of its last day are good for the next run; ears are not, and the harvest buys them itself
        bool IsWorthKeeping(ActivityType activity, int day) =>
            activity != ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR && Calendar.RanOn(day, role, player.Server, activity);
    }

    static bool HasRunSince(Player player, ActivityType activity, int day) =>
        player.RunOf(activity) is { } run && Clock.DayOf(run.OpenTime) <= day;

    /// <summary>The daily ones of an activity that ran on that day and has ended since.</summary>
    public static IEnumerable<Claim> OfLastDay(Player player, ActivityType activity, int day)
    {
        var role = player.Role!;
        return HasRunSince(player, activity, day) || !Calendar.RanOn(day, role, player.Server, activity)
            ? []
            : All(player)
                .Where(plan => plan.Activity == activity && plan.Daily)
                .Select(plan => new Open(plan.At(role.OpenChapter - 1), role, null, day).ToClaim());
    }

    /// <summary>Those that he had finished on a day that has passed, whether he took their award or not.</summary>
    public static IEnumerable<CSTaskConfigEntry> Finished(Player player, ActivityTaskType type, int day) =>
        OfDay(player, day).Where(one => one.Task.TaskType == (int)type && one.IsDone).Select(one => one.Task);

    static IEnumerable<Open> Tasks(Player player, int type) => Tasks(player).Where(one => one.Task.TaskType == type);

    static Refusal OpenNext(Player player, Role role, CSTaskOpenNextStageReq q, CSTaskOpenNextStageRes reply)
    {
        Open[] all = [.. Tasks(player, q.TaskType)];
        if (all.All(one => one.Task.TaskStage != q.NextStage) || q.NextStage != all[0].Stage + 1)
            return Refusal.NotAllowed;
        if (all.Any(one => one.Task.TaskStage < q.NextStage && !one.IsDone))
            return Refusal.NotAllowed;
        all[0].Counts.Add(all[0].Plan.Stages);
        return Refusal.None;
    }

    /// <summary>What was done in a run of an activity and not taken before its end.</summary>
    public static IEnumerable<CSBootyAwardItem> TakeRest(Player player, ActivityType activity, Tally run) =>
        Claim.TakeRest(
            run,
            All(player)
                .Where(plan => plan.Activity == activity && !plan.Daily)
                .Select(plan => new Open(plan.At(player.Role!.OpenChapter - 1), player.Role, run, Clock.Day).ToClaim())
        );

    /// <summary>Those of lists that belong to no activity.</summary>
    public static IEnumerable<CSBootyAwardItem> TakeRest(Player player, params ActivityTaskType[] types) =>
        Claim.TakeRest(player.Role!.Counts, types.SelectMany(type => Tasks(player, (int)type)).Select(one => one.ToClaim()));

    /// <summary>Those whose award the role has taken.</summary>
    public static IEnumerable<CSTaskConfigEntry> Taken(Player player, ActivityTaskType type) =>
        All(player)
            .Where(plan => plan.Task.TaskType == (int)type && new Open(plan, player.Role!, null, Clock.Day).IsTaken)
            .Select(plan => plan.Task);

    /// <summary>All points that tasks of this type have ever brought.</summary>
    public static long PointsEver(Player player, ActivityTaskType type) =>
        All(player)
            .Where(plan => plan.Task.TaskType == (int)type && plan.Task.TaskAward.Param is [> 0, ..])
            .Sum(plan => player.Role!.Counts.Ever(plan.Key) * plan.Task.TaskAward.Param[0]);

    /// <summary>Always all of them: a client keeps the tasks that it knows, with the awards of yesterday.</summary>
    static void TellWhatThereIs(Player player)
    {
        List<CSTaskConfigEntry> tasks = [.. Tasks(player).Select(one => one.Task)];
        player.Push(new CSTaskConfigData { IsAll = 1, TaskList = tasks });
    }

    static void Tell(Player player, bool all)
    {
        var role = player.Role!;
        List<CSTaskEntry> entries = [];
        bool changed = false;
        List<CSStageEntry> stages = [];
        foreach (var one in Tasks(player))
        {
            var (plan, task) = (one.Plan, one.Task);
            if (task.TaskStage > 0 && role.HasNews(plan.Stages, one.Stage))
                stages.Add(new() { TaskType = task.TaskType, TaskStage = one.Stage });
            long award = task.TaskAward.BootyList.AwardItem[0].AwardItemCnt;
            changed |= plan.Func != 0 && role.HasNews(plan.Known, award) && !all;
            if (!role.HasNews(plan.Key, one.Progress, one.IsTaken) && !all)
                continue;
            entries.Add(
                new()
                {
                    TaskID = (uint)task.TaskID,
                    TaskType = task.TaskType,
                    CurProgress = (uint)one.Progress,
                    MaxProgress = (uint)task.MaxProgress,
                    CompleteTime = one.IsDone ? Clock.Now : 0u,
                    HaveDrawn = (byte)(one.IsTaken ? 1 : 0),
                }
            );
        }
        if (changed)
            TellWhatThereIs(player);
        if (!all && entries.Count == 0 && stages.Count == 0)
            return;
        player.Push(
            new CSNotifyTaskData
            {
                IsAll = (byte)(all ? 1 : 0),
                StageList = [.. stages],
                TaskData = entries,
            }
        );
    }
}
