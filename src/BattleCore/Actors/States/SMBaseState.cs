/*
 * Keeps a map from event to next state id, where 0 means no way out, and offers hooks that
 * XStateMachine calls on entering, leaving and cleaning up. OnReason passes an event to the
 * machine only when the map has a target for it.
 */
namespace BattleCore;

/// <summary>A state with the events that lead out of it; all others it ignores.</summary>
public class SMBaseState
{
    public const int NullTransitionID = 0;
    public const int NullStateId = 0;

    private int[]? m_map;

    public int ID;
    /// <summary>
    /// Set by the machine before its final OnLeave, so a state can tell destruction from a
    /// transition.
    /// </summary>
    public bool m_isDestroy;
    public int m_lastStateID;
    public XStateMachine StateMachine = null!;

    public virtual BattleContext Context => StateMachine.Context;
    public ActorEntity OwnActor => StateMachine.OwnActor;

    /// <summary>The next state by event; states of one kind may share it.</summary>
    public virtual int[] GetStateMap() => m_map ??= new int[(int)ActorStateEvent.Actor_State_Max];

    public virtual void InitializeState() { }

    public virtual void OnEnter(object? data) { }

    public virtual void OnLeave() { }

    public virtual void OnReason(int transID, object? data)
    {
        if (GetOutputState(transID) != NullStateId)
            StateMachine.PerformTransition(transID, data);
    }

    public virtual void OnUpdate(object? data) { }

    public virtual void OnClean() { }

    public void AddTransition(int trans, int id)
    {
        int[] map = GetStateMap();
        // The first target for an event wins; a later one is ignored.
        if (trans != NullTransitionID && id != NullStateId && map[trans] == NullStateId)
            map[trans] = id;
    }

    public int GetOutputState(int trans)
    {
        int[] map = GetStateMap();
        // As uint, -1 becomes 4294967295, so one comparison rejects negative and too large events.
        return (uint)trans < (uint)map.Length ? map[trans] : NullStateId;
    }
}
