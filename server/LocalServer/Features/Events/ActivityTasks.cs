using LocalServer.Network;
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
        /// <summary>Nobody hears of it before this function is open; 0: from the start.</summary>
        public FuncType Func { get; set; }
        /// <summary>Only while this runs; 0: always.</summary>
        public ActivityType Activity { get; set; }
        /// <summary>Pays only who has bought this; 0: everybody.</summary>
        public uint Goods { get; set; }
        /// <summary>Its first award grows with the story: what the hero's trades need gets dearer, too.</summary>
        public bool Grows { get; set; }
        public CSTaskConfigEntry Task { get; set; } = new();

        readonly Dictionary<int, Plan> m_grown = [];
        Tally? m_run;
        string? m_key, m_before, m_known;

        public string Key => m_key ??= $"task {Task.TaskType}.{Task.TaskID}";
        public string Known => m_known ??= $"{Key} is known";
        public long Progress(Role role) => Math.Min(m_run?.Grown(m_before ??= $"before {Deed} {Of}", role.Done(Deed, Of)) ?? role.Done(Deed, Of, Daily), Task.MaxProgress);
        public bool IsDone(Role role) => Progress(role) >= Task.MaxProgress;
        public Claim Claim(Role role) => new(Key, IsDone(role) && Task.TaskStage <= StageOf(CountsOf(role), Task.TaskType) && (Goods == 0 || Charges.Has(role, Goods)), Task.TaskAward.BootyList.AwardItem, Daily);
        public Tally CountsOf(Role role) => m_run ?? role.Counts;
        public bool IsTaken(Role role) => Claim(role).IsTaken(CountsOf(role));

        /// <summary>What an activity wants in the course of days counts from the beginning of its run.</summary>
        public Plan In(Role role, Server server)
        {
            if (Activity == 0 || Daily || Calendar.RunOf(role, server, Activity) is not { } run) return this;
            var own = (Plan)MemberwiseClone();
            own.m_run = role.CountsIn(run);
            return own;
        }

        /// <summary>As it is for who has come that far.</summary>
        public Plan At(int chapter)
        {
            if (!Grows || chapter <= FirstGrowth) return this;
            lock (m_grown) return m_grown.TryGetValue(chapter, out var known) ? known : m_grown[chapter] = Grown(chapter);
        }

        Plan Grown(int chapter)
        {
            var awards = Task.TaskAward.BootyList.AwardItem;
            CSBootyAwardItem first = new() { AwardItemType = awards[0].AwardItemType, AwardItemID = awards[0].AwardItemID, AwardItemCnt = awards[0].AwardItemCnt * (chapter - FirstGrowth + ChaptersToDouble) / ChaptersToDouble };
            return new()
            {
                Deed = Deed, Of = Of, Daily = Daily, Func = Func, Activity = Activity,
                Task = new()
                {
                    TaskType = Task.TaskType, TaskStage = Task.TaskStage, TaskID = Task.TaskID, SortNO = Task.SortNO, Desc = Task.Desc, JumpWin = Task.JumpWin, MaxProgress = Task.MaxProgress,
                    TaskAward = new() { BootyList = Rewards.List([first, .. awards.Skip(1)]), Requirement = Task.TaskAward.Requirement, Param = Task.TaskAward.Param },
                },
            };
        }
    }

    const int FirstGrowth = 3, ChaptersToDouble = 4;

    public static void Register(Router router)
    {
        router.Open(ActivityType.ACTIVITY_TYPE_DAILY_TASK);
        router.Entered += player =>
        {
            List<CSTaskConfigEntry> tasks = [.. Plans(player).Select(plan => plan.Task)];
            player.Push(new CSTaskConfigData { IsAll = 1, TaskCount = tasks.Count, TaskList = tasks });
            Tell(player, all: true);
        };
        router.Changed += player => Tell(player, all: false);
        router.Rule<CSGetTaskAwardReq, CSGetTaskAwardRes>((player, _, q, reply) => Take(player, Plans(player).Where(plan => plan.Task.TaskType == q.TaskType && plan.Task.TaskID == q.TaskID), reply));
        router.Rule<CSTaskOpenNextStageReq, CSTaskOpenNextStageRes>(OpenNext);
        router.Rule<CSGetAllTaskAwardReq, CSGetAllTaskAwardRes>((player, _, q, reply) => Take(player, Plans(player).Where(plan => plan.Task.TaskType == q.TaskType), reply));
    }

    /// <summary>Tasks of one type are counted in one place.</summary>
    static Refusal Take(Player player, IEnumerable<Plan> asked, IAwards reply)
    {
        var role = player.Role!;
        Plan[] all = [.. asked];
        return all.Length == 0 ? Refusal.NotAllowed : Claim.Take(player, all[0].CountsOf(role), all.Select(plan => plan.Claim(role)), reply);
    }

    static IReadOnlyList<Plan> All(Player player) => player.Server.Authored.List<Plan>("Tasks");
    static IEnumerable<Plan> Plans(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        HashSet<ActivityType>? running = null;
        return All(player).Where(plan => (plan.Func == 0 || Functions.IsOpen(role, server, plan.Func)) && (plan.Activity == 0 || (running ??= Calendar.Running(role, server)).Contains(plan.Activity))).Select(plan => plan.At(Passed(role)).In(role, server));
    }

    // ---- some lists open stage by stage
    static string Stages(int type) => $"stages of {type}";
    static int StageOf(Tally counts, int type) => 1 + (int)counts.Ever(Stages(type));

    static Refusal OpenNext(Player player, Role role, CSTaskOpenNextStageReq q, CSTaskOpenNextStageRes reply)
    {
        Plan[] all = [.. Plans(player).Where(plan => plan.Task.TaskType == q.TaskType)];
        if (all.Length == 0 || all.All(plan => plan.Task.TaskStage != q.NextStage)) return Refusal.NotAllowed;
        var counts = all[0].CountsOf(role);
        if (q.NextStage != StageOf(counts, q.TaskType) + 1 || !all.Where(plan => plan.Task.TaskStage < q.NextStage).All(plan => plan.IsDone(role))) return Refusal.NotAllowed;
        counts.Add(Stages(q.TaskType));
        return Refusal.None;
    }

    static int Passed(Role role) => role.OpenChapter - 1;

    /// <summary>Those whose award the role has taken.</summary>
    public static IEnumerable<CSTaskConfigEntry> Taken(Player player, int type) => All(player).Where(plan => plan.Task.TaskType == type && plan.IsTaken(player.Role!)).Select(plan => plan.Task);

    /// <summary>All points that tasks of this type have ever brought.</summary>
    public static long PointsEver(Player player, int type) => All(player).Where(plan => plan.Task.TaskType == type && plan.Task.TaskAward.Param is [> 0, ..]).Sum(plan => player.Role!.Counts.Ever(plan.Key) * plan.Task.TaskAward.Param[0]);

    static void Tell(Player player, bool all)
    {
        var role = player.Role!;
        List<CSTaskEntry> entries = [];
        List<CSTaskConfigEntry> come = [];
        List<CSStageEntry> stages = [];
        foreach (var plan in Plans(player))
        {
            if (plan.Task.TaskStage > 0 && StageOf(plan.CountsOf(role), plan.Task.TaskType) is var stage && role.HasNews(Stages(plan.Task.TaskType), (stage, false))) stages.Add(new() { TaskType = plan.Task.TaskType, TaskStage = stage });
            if (plan.Func != 0 && role.HasNews(plan.Known, (plan.Task.TaskAward.BootyList.AwardItem[0].AwardItemCnt, false)) && !all) come.Add(plan.Task);
            var now = (plan.Progress(role), plan.IsTaken(role));
            if (!role.HasNews(plan.Key, now) && !all) continue;
            entries.Add(new()
            {
                TaskID = (uint)plan.Task.TaskID, TaskType = plan.Task.TaskType, CurProgress = (uint)now.Item1, MaxProgress = (uint)plan.Task.MaxProgress,
                CompleteTime = plan.IsDone(role) ? Clock.Now : 0u, HaveDrawn = (byte)(now.Item2 ? 1 : 0),
            });
        }
        if (come.Count > 0) player.Push(new CSTaskConfigData { TaskCount = come.Count, TaskList = come });
        if (all || entries.Count > 0 || stages.Count > 0) player.Push(new CSNotifyTaskData { IsAll = (byte)(all ? 1 : 0), StageCount = (uint)stages.Count, StageList = [.. stages], TaskCount = (uint)entries.Count, TaskData = entries });
    }
}
