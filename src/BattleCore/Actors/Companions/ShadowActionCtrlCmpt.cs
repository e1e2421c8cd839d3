/*
 * Queues the owner's recorded actions and plays each one on the shadow once it is older than the
 * gap given to CheckAction. Played Trans records go into m_freeTrans, from which AddAction takes
 * them again.
 */
namespace BattleCore;

/// <summary>Repeats, a moment later, what the shadow's owner did.</summary>
public sealed class ShadowActionCtrlCmpt : ActorEntityCmpt
{
    private readonly List<ShadowActionData> m_actionDatas = [];
    private readonly Stack<ShadowActionData> m_freeTrans = new();
    private ShadowPlayerMoveCmpt? m_moveCmpt;

    public void AddAction(ShadowActionData data) => m_actionDatas.Add(data);

    /// <summary>Adds a record for the caller to fill. One of a place comes in every frame, so these serve again.</summary>
    public ShadowActionData AddAction(ShadowActionType type, FP time)
    {
        // Only a Trans request takes from the pool, and only Trans records are put there, so a
        // reused record has its TransParam.
        if (type != ShadowActionType.Trans || !m_freeTrans.TryPop(out ShadowActionData? data))
            data = new ShadowActionData(type, time);
        // Needed for a reused record, which still carries its old time.
        data.Time = time;
        m_actionDatas.Add(data);
        return data;
    }

    public void CheckAction(FP gapTime)
    {
        FP now = Context.time;
        int due = 0;
        // Stops at the first record that is too young, so records must be added in order of time.
        // With a gap of 0.5 at time 10, those of 9.2 and 9.4 run, while one of 9.5 waits.
        while (due < m_actionDatas.Count && now - m_actionDatas[due].Time > gapTime)
        {
            ShadowActionData data = m_actionDatas[due++];
            RunAction(data);
            if (data.actionType == ShadowActionType.Trans)
                m_freeTrans.Push(data);
        }
        m_actionDatas.RemoveRange(0, due);
    }

    public bool RunAction(ShadowActionData data)
    {
        if (data.SkillParam != null)
        {
            // The shadow casts its own skill; only the destination comes from the owner.
            uint skillId = m_actor.GetSkillByIdx(0);
            if (skillId != 0)
                m_actor.SkillCaster?.PlaySkillToDestPosition(skillId, data.SkillParam.destPosition);
        }
        else if (data.StateParam != null)
        {
            SendStateEvent(data);
        }
        else if (data.TransParam != null && m_actor.CurrState != ActorStateID.Skill && GetMoveCmpt() is { } moveCmpt)
        {
            // Reached only outside the Skill state, so a casting shadow is not dragged along. The
            // records skipped meanwhile are used up, not played later.
            moveCmpt.SetPos(data.TransParam.pos);
            moveCmpt.SetForward(data.TransParam.forward);
        }
        return false;
    }

    public void SendStateEvent(ShadowActionData data)
    {
        // Only Move and Idle are repeated; a record of another state has no effect.
        if (data.StateParam?.newVal == ActorStateID.Move)
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Move, null);
        else if (data.StateParam?.newVal == ActorStateID.Idle)
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Arrived, null);
    }

    public ShadowPlayerMoveCmpt? GetMoveCmpt() => m_moveCmpt ??= m_actor.GetCmpt<ShadowPlayerMoveCmpt>();
}
