/*
 * Turns configuration rows into a tree of behaviour tasks and drives their life cycle.
 * CreateAIProcesser makes the task for a row, and Init makes the tasks below it in the same way
 * before OnInit reads the parameters. After that the holder calls Enter once and Update while
 * IsRunning holds. A task ends by calling Exit on itself, which its parent notices only through
 * TaskStatus.
 */
namespace BattleCore;

/// <summary>One row of an actor's behaviour, with those below it.</summary>
public abstract class AIBaseTask
{
    /// <summary>
    /// Null at the root; IsOwnAncestor climbs along it.
    /// </summary>
    private AIBaseTask? m_parent;

    protected readonly List<AIBaseTask> m_taskList = [];
    protected AITaskConfig m_cfg = null!;
    protected ActorEntity m_owner = null!;

    public AITaskStatus TaskStatus;

    public bool IsRunning => TaskStatus == AITaskStatus.RunningStatus;
    protected BattleContext Context => m_owner.Context;

    /// <summary>Null for kinds that there are not.</summary>
    public static AIBaseTask? CreateAIProcesser(AITaskConfig cfg, ActorEntity owner) => Create(cfg, owner, null);

    public void Init(AITaskConfig cfg, ActorEntity owner)
    {
        m_cfg = cfg;
        m_owner = owner;
        foreach (uint id in cfg.SubAIList)
        {
            // An id of 0 closes the list quietly, an unknown one closes it with an assertion: 5,
            // 0, 7 yields only the task for 5.
            AITaskConfig? sub = id == 0 ? null : MonsterCfgMgr.Instance.GetAITaskConfig(id);
            if (sub == null)
            {
                BLogger.EditorAssert(id == 0, "AI:{0} 配置不存在", id);
                break;
            }
            // A row that is its own ancestor would make Create and Init call each other without
            // end.
            if (IsOwnAncestor(id))
            {
                BLogger.EditorAssert(false, "AI:{0} contains itself", id);
                break;
            }
            // A row of unknown kind is left out and the loop goes on, so later tasks move up one
            // index.
            if (Create(sub, owner, this) is { } task)
                m_taskList.Add(task);
        }
        // Comes after the subtasks exist, because AIRandomSelectTask counts them in its OnInit.
        OnInit();
    }

    public void Enter()
    {
        // Set before OnEnter, which may call Exit at once; the other order would overwrite that
        // end.
        TaskStatus = AITaskStatus.RunningStatus;
        OnEnter();
    }

    /// <summary>A stunned actor's whole behaviour stands still.</summary>
    public void Update()
    {
        // An actor without a BuffMgr counts as not stunned.
        if (m_owner.BuffMgr == null || !m_owner.BuffMgr.IsBuffStateSet(BuffStateID.BUFF_STATE_STUN))
            OnUpdate();
    }

    public void Exit()
    {
        TaskStatus = AITaskStatus.InvalidStatus;
        OnExit();
    }

    public void Reset()
    {
        // Marks the task as running again without OnEnter; only OnReset can renew its state.
        TaskStatus = AITaskStatus.RunningStatus;
        OnReset();
        foreach (AIBaseTask task in m_taskList)
            task.Reset();
    }

    public virtual void OnInit() { }

    /// <summary>
    /// By default a task is over as soon as it is entered, so one that is to last must override
    /// this.
    /// </summary>
    public virtual void OnEnter() => Exit();

    public virtual void OnUpdate() { }

    public virtual void OnExit() { }

    public virtual void OnReset() { }

    /// <summary>
    /// Parameters missing from the end of a row read as zero.
    /// </summary>
    protected FP Param(int index) => index < m_cfg.Param.Length ? m_cfg.Param[index] : FP.Zero;

    /// <summary>The target, if it is still there.</summary>
    protected ActorEntity? LiveTarget => m_owner.Target == null ? null : m_owner.Target;

    /// <summary>Runs the task that a composite has chosen; true when it is over.</summary>
    protected bool RunChosen(int index)
    {
        // The cast turns -1, meaning nothing chosen, into 4294967295, so one comparison rejects
        // both ends.
        if ((uint)index >= (uint)m_taskList.Count || !m_taskList[index].IsRunning)
            return true;
        m_taskList[index].Update();
        // Also returned when the task has ended in this very update; the composite learns of it at
        // the next one.
        return false;
    }

    private static AIBaseTask? Create(AITaskConfig cfg, ActorEntity owner, AIBaseTask? parent)
    {
        AIBaseTask? task = (AITaskType)cfg.Type switch
        {
            AITaskType.MoveToPosType => new AIMoveTask(),
            AITaskType.AttackType => new AIAttackTask(),
            AITaskType.WaitType => new AIWaitTask(),
            AITaskType.MoveFollowType => new AIMoveFollowTask(),
            AITaskType.AttackSelectPos => new AIAttackSelectPosTask(),
            AITaskType.AttackLockDir => new AIAttackAttackLockDir(),
            AITaskType.PetAttackTask => new AIPetAttackTask(),
            AITaskType.PetFollowTask => new AIPetFollowTask(),
            AITaskType.MoveByDir => new AIMoveByDirTask(),
            AITaskType.MoveReoundDir => new AIMoveReboundDirTask(),
            AITaskType.PlayerAttackTask => new AIPlayerAttackTask(),
            AITaskType.SelectTargetTask => new AISelectTargetTask(),
            AITaskType.ShadowPlayerTask => new AIShadowPlayerTask(),
            AITaskType.MoveFixDirDistance => new AIMoveFixDirDistanceTask(),
            AITaskType.CheckBattleIsEnd => new AICheckBattleIsEnd(),
            AITaskType.PlayerNoTargetAttackTask => new PlayerNoTargetAttackTask(),
            AITaskType.PetAttackTaskNew => new AIPetAttackTaskNew(),
            AITaskType.PetFollowTaskNew => new AIPetFollowTaskNew(),
            AITaskType.BasedPlayerDistance => new AIBasedPlayerDistanceTask(),
            AITaskType.RepeatTargetSteps => new AIRepeatStepsTask(),
            AITaskType.SequeneceType => new AISequeneceTask(),
            AITaskType.RandomSelectType => new AIRandomSelectTask(),
            _ => null,
        };
        if (task == null)
            return null;
        // Must precede Init, whose search for ancestors needs the link.
        task.m_parent = parent;
        task.Init(cfg, owner);
        return task;
    }

    private bool IsOwnAncestor(uint id)
    {
        // Starts with the task itself: in the chain 3, 5, 3 the second 3 is refused while 5 is
        // being set up.
        for (AIBaseTask? task = this; task != null; task = task.m_parent)
        {
            if (task.m_cfg.ID == id)
                return true;
        }
        return false;
    }
}
