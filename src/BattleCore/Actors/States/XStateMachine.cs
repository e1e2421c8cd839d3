/*
 * Runs one state at a time. Awake calls OnCreate, then initializeStateMachine to add the states,
 * and enters the first. PerformTransition looks the target up in the current state's map and swaps
 * the two, and OnDestroy leaves the current state before it cleans them all.
 */
namespace BattleCore;

/// <summary>States in the order in which they were added; the first is the one it starts in.</summary>
public abstract class XStateMachine : ActorEntityCmpt
{
    protected List<SMBaseState> states = [];
    protected int _currentStateID;
    protected int _oldStateID;
    protected SMBaseState? _currentState;

    public override void Awake()
    {
        states = [];
        OnCreate();
        initializeStateMachine();
        _currentState?.OnEnter(null);
    }

    public override void OnDestroy()
    {
        if (_currentState != null)
        {
            _currentState.m_isDestroy = true;
            _currentState.OnLeave();
            _currentState = null;
            _currentStateID = SMBaseState.NullStateId;
        }
        foreach (SMBaseState state in states)
            state.OnClean();
    }

    public virtual void OnCreate() { }

    public virtual void initializeStateMachine() { }

    public virtual void OnStateChange() { }

    public void AddState(SMBaseState state)
    {
        // Becomes current here but is entered only in Awake, when all states exist.
        if (states.Count == 0)
        {
            _currentState = state;
            _currentStateID = state.ID;
        }
        else if (Find(state.ID) != null)
        {
            return;
        }
        states.Add(state);
    }

    public void PerformTransition(int trans, object? data)
    {
        if (trans == SMBaseState.NullTransitionID || _currentState == null)
            return;
        int target = _currentState.GetOutputState(trans);
        // A target that was never added leaves the current state running, without a call to
        // OnLeave.
        if (target == SMBaseState.NullStateId || Find(target) is not { } next)
            return;

        // The old state leaves while it is still current. OnStateChange comes last, so during
        // OnEnter the actor's CurrState still names the old state.
        _currentState.OnLeave();
        _oldStateID = _currentStateID;
        _currentState = next;
        _currentStateID = target;
        next.m_lastStateID = _oldStateID;
        next.OnEnter(data);
        OnStateChange();
    }

    private SMBaseState? Find(int id)
    {
        foreach (SMBaseState state in states)
        {
            if (state.ID == id)
                return state;
        }
        return null;
    }
}
