/*
 * Lets Enter and Leave take effect only in alternation for one state of one actor: m_running
 * filters out repeats, the subclass hooks do the work, and a visual event follows each accepted
 * change. Destroy only calls OnDestroy, so a caller who wants the state undone must call Leave
 * first.
 */
namespace BattleCore;

/// <summary>What a state does besides forbidding.</summary>
public abstract class BuffState(ActorEntity actor, int buffStateId)
{
    protected readonly ActorEntity m_actor = actor;
    protected readonly int m_buffStateId = buffStateId;

    public bool m_running;
    public FP m_param;

    public virtual BattleContext Context => m_actor.Context;

    public virtual void OnEnter(FP param) { }

    public virtual void OnLeave() { }

    public virtual void OnDestroy() { }

    public void Enter(FP param)
    {
        if (m_running)
            return;
        // Param and flag are set before OnEnter, so code reached from the hook already sees the
        // state as running.
        m_param = param;
        m_running = true;
        OnEnter(param);
        SendBuffStateVisualEvent();
    }

    public void Leave()
    {
        if (!m_running)
            return;
        m_running = false;
        OnLeave();
        SendBuffStateVisualEvent();
    }

    public void Destroy() => OnDestroy();

    public void SendBuffStateVisualEvent()
    {
        if (m_actor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityBuffStateChangeParam>(EntityVisualEvent.ACTOR_BUFF_STATE_CHANGE);
        param.buffStateId = m_buffStateId;
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BUFF_STATE_CHANGE, param, false, false);
    }
}
