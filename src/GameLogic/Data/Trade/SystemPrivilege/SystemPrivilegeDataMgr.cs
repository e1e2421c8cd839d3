namespace GameLogic;

/// <summary>Cards that pay for what a growth function reaches, and which of them the player has.</summary>
public sealed class SystemPrivilegeDataMgr : BaseLogicSys<SystemPrivilegeDataMgr>
{
    sealed class State
    {
        public List<CSSysPrivilegeCardEntry> Cards = [];
        public List<CSSysPrivilegeCardTypeCfgEntry> Kinds = [];
    }

    static State Current => PerRole<State>.Now;
    static ActivityTaskDataMgr Tasks => ActivityTaskDataMgr.Instance;
    static ISystemPrivilegeUI Windows => GameEvent.Get<ISystemPrivilegeUI>();

    public void DisposeSysPrivilegeData(CSNotifySysPrivilegeCardData m)
    {
        Current.Cards = [.. m.Privilege.Take(m.PrivilegeCnt)];
        CheckRed();
        Windows.UpdateSysPrivilegeData();
    }

    public void DisposeSysPrivilegeCfg(CSNotifySysPrivilegeCardCfg m)
    {
        Current.Kinds = [.. m.CfgList.Take(m.CfgCnt)];
        CheckRed();
        Windows.UpdateSysPrivilegeConfig();
    }

    public CSSysPrivilegeCardTypeCfgEntry? GetSysPrivilegeCfg(FuncType func, PrivilegeLevelType level) =>
        Current.Kinds.Find(kind => kind.GrowthFuncID == (int)func && kind.PrivilegeLevel == (int)level);

    /// <summary>0: none.</summary>
    public PrivilegeLevelType IsBuyPrivilegeLevel(FuncType func) =>
        Current.Cards.Find(card => card.FuncID == (int)func) is { } own
            ? (PrivilegeLevelType?)Current.Kinds.Find(kind => kind.PrivilegeCardID == own.CardID)?.PrivilegeLevel ?? 0
            : 0;

    public List<CSTaskConfigEntry> TasksOf(FuncType func, PrivilegeLevelType level) =>
        GetSysPrivilegeCfg(func, level) is { } card
            ? [.. (Tasks.GetActivityTaskCfgByType(card.OpenTaskType, false) ?? []).OrderBy(task => task.SortNO)]
            : [];

    /// <summary>What a card brings in all, and what of it at once.</summary>
    public (CSBootyAwardList All, CSBootyAwardList Now) GetBootyAward(FuncType func, PrivilegeLevelType level)
    {
        var tasks = TasksOf(func, level);
        return (Sum(tasks), Sum(tasks.Where(task => Tasks.CheckTaskComplete(task.TaskType, task.TaskID))));
    }

    static CSBootyAwardList Sum(IEnumerable<CSTaskConfigEntry> tasks)
    {
        const int most = 64;
        CSBootyAwardItem[] items =
        [
            .. Awards
                .Join(tasks.SelectMany(task => task.TaskAward.BootyList.AwardItem.Take((int)task.TaskAward.BootyList.AwardItemCnt)))
                .Take(most),
        ];
        return new() { AwardItemCnt = items.Length, AwardItem = items };
    }

    /// <summary>Lit while a card that he has still owes something.</summary>
    public void CheckRed()
    {
        foreach (
            var (func, mark) in ((FuncType, RedNodeType)[])
                [
                    (FuncType.FUNC_TYPE_HORSE, RedNodeType.RedNodeTypeSysPrivilegeCardHorse),
                    (FuncType.FUNC_TYPE_HUNT, RedNodeType.RedNodeTypeSysPrivilegeCardHunt),
                    (FuncType.FUNC_TYPE_WING, RedNodeType.RedNodeTypeSysPrivilegeRoleWing),
                ]
        )
        {
            bool owes =
                IsBuyPrivilegeLevel(func) is not 0 and var level
                && TasksOf(func, level).Exists(task => Tasks.CheckTaskComplete(task.TaskType, task.TaskID));
            if (owes != RedNodeDataMgr.Instance.GetRedDataByType(mark))
                RedNodeDataMgr.Instance.SetRedDataByType(mark, 0, owes);
        }
    }
}
