namespace GameLogic;

/// <summary>How well the pets know their master, and what they want of him.</summary>
public sealed class PetDomesticateData
{
    readonly OrderedDictionary<uint, CSPetDomesticateTaskEntry> m_tasks = [];

    public uint Level { get; private set; }
    public uint Value { get; private set; }

    static PetConfigMgr Tables => PetConfigMgr.Instance;
    public DomesticateLevelConfig? Row => Tables.GetPetDomesticateLevelConfig(Level);
    public DomesticateLevelConfig? NextRow => Tables.GetPetDomesticateLevelConfig(Level + 1);
    public Step Next => TamingSteps.Next(Row, NextRow, (int)(Game.Me?.Level ?? 0));

    public void Init(CSNotifyPetDomesticateData data)
    {
        (Level, Value) = (data.DomesticateLevel, data.DomesticateValue);
        if (data.IsAll != 0)
            m_tasks.Clear();
        foreach (var task in data.TaskDataList.Take((int)data.TaskDataCnt))
            m_tasks[task.TaskID] = task;
        GameEvent.Get<IPetUI>().PetDomesticateDataChange();
    }

    /// <summary>What can be claimed comes first, what is taken last.</summary>
    public List<CSPetDomesticateTaskEntry> GetTaskList() =>
        [
            .. (Tables.GetAllTaskIdByDomeLevel(Level) ?? [])
                .Select(id => m_tasks.GetValueOrDefault(id) ?? new() { TaskID = id })
                .OrderBy(task => (!CanClaim(task), task.HaveReceive != 0)),
        ];

    public static bool CanClaim(CSPetDomesticateTaskEntry task) => task is { CompleteTime: not 0, HaveReceive: 0 };

    public bool CheckCanGetTaskReward() => m_tasks.Values.Any(CanClaim);

    public bool NeedRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_PET_DOMESTICATE)
        && (CheckCanGetTaskReward() || Next is { Exists: true, May: true } next && Value >= next.Price.Sum);
}
