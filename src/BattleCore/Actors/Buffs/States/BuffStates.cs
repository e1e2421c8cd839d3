/*
 * Gives the buff states their effects: stun and invisibility send events to the actor, while the
 * bigger state changes its scale over time. That change runs on a frame timer which ChangeScale
 * starts, UpdateScale ends at the target, and OnDestroy stops early.
 */
namespace BattleCore;

public sealed class BuffStateStun(ActorEntity actor, int buffStateId) : BuffState(actor, buffStateId)
{
    public override void OnEnter(FP param)
    {
        // Super armor without a press stun answers with the finish event instead of the enter
        // event; the base class still counts the state as running.
        if (!m_actor.BuffMgr.IsPressStun() && m_actor.BuffMgr.IsSuperArmor())
            OnLeave();
        else
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Enter_Stun, null);
    }

    public override void OnLeave() => ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Finish_Stun, null);
}

public sealed class BuffStateInvisible(ActorEntity actor, int buffStateId) : BuffState(actor, buffStateId)
{
    public override void OnEnter(FP param) => ActorEntityEventHelper.SendEnterBuffInvisible(m_actor, true);

    public override void OnLeave() => ActorEntityEventHelper.SendEnterBuffInvisible(m_actor, false);
}

/// <summary>Only seen: what it does comes from its row.</summary>
public sealed class BuffStateSuperArmor(ActorEntity actor, int buffStateId) : BuffState(actor, buffStateId);

public sealed class BuffStateBigger(ActorEntity actor, int buffStateId) : BuffState(actor, buffStateId)
{
    private readonly FP m_durTime = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.BuffStateBiggerChangeTime);
    private FP m_currScale = FP.One;
    private FTimer? m_timerChangedScale;
    private FP m_startScale;
    private FP m_destScale = FP.One;
    private FP m_startTime;

    public override void OnEnter(FP param) => ChangeScale(param);

    public override void OnLeave() => ChangeScale(FP.One);

    public override void OnDestroy() => StopTimer();

    private void ChangeScale(FP destScale)
    {
        StopTimer();
        m_startTime = Context.time;
        // Starts from the scale reached so far, so an interrupted change goes on without a jump:
        // leaving at 1.3 on the way to 1.5 shrinks from 1.3 to 1.
        m_startScale = m_currScale;
        m_destScale = destScale;
        // A tiny duration is applied at once, which also keeps UpdateScale from dividing by zero.
        if (m_durTime <= FP.EN4)
            SetScale(destScale);
        else
            m_timerChangedScale = Context.timerMgr.CreateLoopFrameTimer("StateBigger", UpdateScale);
    }

    private void UpdateScale()
    {
        // Capped at 1 so that a late frame lands exactly on the target: 0.6 seconds into a change
        // of 0.5 gives 1, not 1.2, and the timer then stops.
        FP amount = TSMath.Min(FP.One, (Context.time - m_startTime) / m_durTime);
        SetScale(TSMath.Lerp(m_startScale, m_destScale, amount));
        if (amount >= FP.One)
            StopTimer();
    }

    private void SetScale(FP scale)
    {
        m_currScale = scale;
        m_actor.SetScale(scale);
    }

    private void StopTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_timerChangedScale);
    }
}
