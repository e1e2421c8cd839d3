/*
 * Builds one state for each id from Idle to Appear and feeds the current one. Events sent to the
 * actor reach its OnReason, which may ask the base machine for a transition; OnStateChange then
 * copies the new id to the actor. Each fixed update runs the current state's OnUpdate.
 */
namespace BattleCore;

/// <summary>What an actor is doing. Everybody else only sends it events.</summary>
public sealed class ActorSM : XStateMachine
{
    public SMBaseState? CurrentState => _currentState;

    public override void Start() { }

    public override void FixedUpdate(FP deltaTime) => _currentState?.OnUpdate(null);

    public override void OnCreate()
    {
        // Set by hand, because entering the first state in Awake does not call OnStateChange.
        m_actor.CurrState = ActorStateID.Idle;
        AddEventListener<ActorStateEvent, object?>(ActorEntityEventType.ActorStateEvent, OnChangeActorStateEvent);
    }

    public override void initializeStateMachine()
    {
        // Idle has to come first: the first state added becomes the starting one.
        for (ActorStateID id = ActorStateID.Idle; id < ActorStateID.Count; id++)
            initOneState(id);
    }

    public override void OnStateChange() => m_actor.CurrState = (ActorStateID)_currentStateID;

    public void OnChangeActorStateEvent(ActorStateEvent actorEvent, object? data) => _currentState?.OnReason((int)actorEvent, data);

    /// <summary>Whether the event has a way out of the current state; a state may still refuse it.</summary>
    public bool CheckStateCanChg(ActorStateEvent actorEvent) =>
        _currentState != null && _currentState.GetOutputState((int)actorEvent) != SMBaseState.NullStateId;

    private void initOneState(ActorStateID id)
    {
        ActorState state = id switch
        {
            ActorStateID.Idle => new ActorIdleState(),
            ActorStateID.Move => new ActorMoveState(),
            ActorStateID.Skill => new ActorSkillState(),
            ActorStateID.Die => new ActorDieState(),
            ActorStateID.Stun => new ActorStunState(),
            _ => new ActorAppearState(),
        };
        state.StateMachine = this;
        // Needed before AddState, which finds duplicates by ID, and before any map lookup, which
        // uses it as the row.
        state.ID = (int)id;
        state.InitializeState();
        AddState(state);
    }
}
