namespace BattleCore;

/// <summary>One after the other; at most one is entered or run in a frame.</summary>
public sealed class AISequeneceTask : AIBaseTask
{
    private int m_index;
    private bool m_isLoop;

    public override void OnInit()
    {
        m_index = 0;
        m_isLoop = Param(0) != FP.Zero;
    }

    public override void OnEnter() => m_index = 0;

    public override void OnReset() => m_index = 0;

    public override void OnUpdate()
    {
        if (m_index >= m_taskList.Count)
        {
            if (!m_isLoop || m_taskList.Count == 0)
            {
                Exit();
                return;
            }
            m_index = 0;
        }
        AIBaseTask task = m_taskList[m_index];
        if (task.IsRunning)
            task.Update();
        else
            task.Enter();
        if (!task.IsRunning)
            m_index++;
    }
}

/// <summary>One of several, drawn by weight at each entry.</summary>
public sealed class AIRandomSelectTask : AIBaseTask
{
    private readonly List<FP> m_rateList = [];
    private FP m_totalVal;
    private int m_index = -1;

    public override void OnInit()
    {
        for (int i = 0; i < m_taskList.Count; i++)
        {
            m_totalVal += Param(i);
            m_rateList.Add(m_totalVal);
        }
    }

    public override void OnEnter()
    {
        FP drawn = Context.random.Next(FP.Zero, m_totalVal);
        m_index = 0;
        while (m_index < m_rateList.Count && m_rateList[m_index] < drawn)
            m_index++;
        if (m_index < m_taskList.Count)
            m_taskList[m_index].Enter();
    }

    public override void OnUpdate()
    {
        if (RunChosen(m_index))
            Exit();
    }
}

/// <summary>The first task near the target, the third one far from it or out of its sight; the second exactly between.</summary>
public sealed class AIBasedPlayerDistanceTask : AIBaseTask
{
    private FP m_Distance;
    private int m_index = -1;

    public override void OnInit()
    {
        m_Distance = Param(0);
        m_index = -1;
    }

    public override void OnEnter()
    {
        m_index = -1;
        if (LiveTarget is { } target)
        {
            FP limit = (FP)(long)(uint)m_Distance;
            m_index = AIHelper.IsHidden(m_owner, target)
                ? 2
                : TSVector.DistanceSquare(m_owner.Position, target.Position).CompareTo(limit) + 1;
        }
        if ((uint)m_index < (uint)m_taskList.Count)
            m_taskList[m_index].Enter();
        else
            Exit();
    }

    public override void OnUpdate()
    {
        if (RunChosen(m_index))
            Exit();
    }
}

public sealed class AIWaitTask : AIBaseTask
{
    private FP m_minTime;
    private FP m_maxTime;
    private FP m_endTime;
    private bool m_lockTarget;

    public override void OnInit()
    {
        m_minTime = Param(0);
        m_maxTime = Param(1);
        m_lockTarget = Param(2) != FP.Zero;
    }

    public override void OnEnter() => m_endTime = Context.time + Context.random.Next(m_minTime, m_maxTime);

    public override void OnUpdate()
    {
        if (Context.time >= m_endTime)
            Exit();
        else if (m_lockTarget && LiveTarget is { } target)
            LookAt(target);
    }

    /// <summary>Who has leapt onto his target keeps looking where he looked.</summary>
    private void LookAt(ActorEntity target)
    {
        TSVector way = MoveUtil.GetXZForward(target.Position, m_owner.Position);
        if (way.sqrMagnitude > FP.EN4)
            m_owner.Forward = way;
    }
}

/// <summary>Lets a sequence pass while the battle runs, and holds it for ever afterwards.</summary>
public sealed class AICheckBattleIsEnd : AIBaseTask
{
    public override void OnEnter()
    {
        if (!Context.IsBattleFinish)
            Exit();
    }
}
