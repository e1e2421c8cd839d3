/*
 * Defines what actors do in each state and which events lead where. The shared table is indexed by
 * state ID and then by event; overrides of OnReason can refuse an event or act on it before the
 * base class looks it up. Skill and Appear also end themselves after a time, and Die tells the
 * actor manager of death and revival. Idle, Move and Stun add nothing to the table.
 */
namespace BattleCore;

/// <summary>All actors share one table of ways from state to state.</summary>
public abstract class ActorState : SMBaseState
{
    /// <summary>
    /// One table for the whole process: AddTransition on one actor's state would change it for all
    /// actors.
    /// </summary>
    private static readonly int[][] s_map = BuildMap();

    public sealed override int[] GetStateMap() => s_map[ID];

    private static int[][] BuildMap()
    {
        var map = new int[(int)ActorStateID.Count][];
        // Rows start as zeros, which equal NullStateId, so an event without a Way below is
        // ignored.
        for (int i = 0; i < map.Length; i++)
            map[i] = new int[(int)ActorStateEvent.Actor_State_Max];

        // Way(Idle, Actor_Move, Move) writes 2 into map[1][1].
        void Way(ActorStateID from, ActorStateEvent by, ActorStateID to) => map[(int)from][(int)by] = (int)to;

        Way(ActorStateID.Idle, ActorStateEvent.Actor_Move, ActorStateID.Move);
        Way(ActorStateID.Idle, ActorStateEvent.Actor_Skill_Cast, ActorStateID.Skill);
        Way(ActorStateID.Idle, ActorStateEvent.Actor_Enter_Stun, ActorStateID.Stun);
        Way(ActorStateID.Idle, ActorStateEvent.Actor_Die, ActorStateID.Die);
        Way(ActorStateID.Idle, ActorStateEvent.Actor_EnterAppear, ActorStateID.Appear);

        Way(ActorStateID.Move, ActorStateEvent.Actor_StopMove, ActorStateID.Idle);
        Way(ActorStateID.Move, ActorStateEvent.Actor_Arrived, ActorStateID.Idle);
        Way(ActorStateID.Move, ActorStateEvent.Actor_Skill_Cast, ActorStateID.Skill);
        Way(ActorStateID.Move, ActorStateEvent.Actor_Enter_Stun, ActorStateID.Stun);
        Way(ActorStateID.Move, ActorStateEvent.Actor_Die, ActorStateID.Die);

        // A second Actor_Skill_Cast has no way out of Skill, so it does not restart the state.
        Way(ActorStateID.Skill, ActorStateEvent.Actor_Move, ActorStateID.Move);
        Way(ActorStateID.Skill, ActorStateEvent.Actor_Finish_Cast, ActorStateID.Idle);
        Way(ActorStateID.Skill, ActorStateEvent.Actor_Enter_Stun, ActorStateID.Stun);
        Way(ActorStateID.Skill, ActorStateEvent.Actor_Die, ActorStateID.Die);

        // Moving and casting have no entry, so a stunned actor ignores both until the stun ends.
        Way(ActorStateID.Stun, ActorStateEvent.Actor_Finish_Stun, ActorStateID.Idle);
        Way(ActorStateID.Stun, ActorStateEvent.Actor_Die, ActorStateID.Die);

        Way(ActorStateID.Die, ActorStateEvent.Actor_Relive, ActorStateID.Idle);

        Way(ActorStateID.Appear, ActorStateEvent.Actor_Move, ActorStateID.Move);
        Way(ActorStateID.Appear, ActorStateEvent.Actor_Skill_Cast, ActorStateID.Skill);
        Way(ActorStateID.Appear, ActorStateEvent.Actor_LeaveAppear, ActorStateID.Idle);
        return map;
    }
}

public sealed class ActorIdleState : ActorState;

public sealed class ActorMoveState : ActorState;

public sealed class ActorStunState : ActorState;

public sealed class ActorSkillState : ActorState
{
    /// <summary>A cast that nobody ends is given up after this many seconds.</summary>
    private static readonly FP timePass = 10;

    private FP timeUpdate;

    public override void OnEnter(object? data) => timeUpdate = FP.Zero;

    public override void OnReason(int transID, object? data)
    {
        // A skill with DisableMove set holds the actor in place; other events still get through,
        // so stun and death can break the cast.
        if (transID == (int)ActorStateEvent.Actor_Move && OwnActor.SkillCaster?.CurrSkillConfig is { DisableMove: not 0 })
            return;
        base.OnReason(transID, data);
    }

    public override void OnUpdate(object? data)
    {
        timeUpdate += Context.deltaTime;
        // Exactly 10 seconds is still allowed; the first update beyond that ends the cast as if it
        // had finished.
        if (timeUpdate <= timePass)
            return;
        BLogger.EditorWarning("skill state timeout ,maybe bug now....");
        OnReason((int)ActorStateEvent.Actor_Finish_Cast, null);
    }

    /// <summary>
    /// Runs for every way out, be it finish, move, stun, death or the end of the machine, so a
    /// broken cast is stopped too.
    /// </summary>
    public override void OnLeave()
    {
        timeUpdate = FP.Zero;
        ActorEntity actor = OwnActor;
        if (actor == null)
            return;
        actor.VisualRuntime.SkillAnimIndex = 0;
        actor.SkillCaster?.StopSkill();
    }
}

public sealed class ActorDieState : ActorState
{
    public override void OnEnter(object? data)
    {
        ActorEntity actor = OwnActor;
        if (actor == null)
            return;
        // With a destroy time of 3, a death at time 20 sets 23. At zero or below the wait time is
        // left as it was.
        if (actor.ConfigData.m_diedDestroyTime > FP.Zero)
            actor.m_waitDestroyTime = Context.time + actor.ConfigData.m_diedDestroyTime;
        Context.actorMgr.OnActorDied(actor);
    }

    public override void OnReason(int transID, object? data)
    {
        // The manager hears of the revival while the actor is still in Die; only then does the
        // base class lead it to Idle.
        if (transID == (int)ActorStateEvent.Actor_Relive)
            Context.actorMgr.OnActorRelive(OwnActor);
        base.OnReason(transID, data);
    }

    public override void OnLeave()
    {
        ActorEntity actor = OwnActor;
        // Revival cancels the pending removal. When the machine itself is destroyed the wait time
        // stays.
        if (!m_isDestroy && actor != null)
            actor.m_waitDestroyTime = FP.Zero;
    }
}

public sealed class ActorAppearState : ActorState
{
    /// <summary>
    /// 0.1 times 15, so 1.5 seconds unless a move or a cast ends it sooner.
    /// </summary>
    private static readonly FP s_appearTime = FP.EN1 * 15;

    private FP m_startTime;

    public override void OnEnter(object? data) => m_startTime = Context.time;

    public override void OnUpdate(object? data)
    {
        if (Context.time - m_startTime >= s_appearTime)
            OnReason((int)ActorStateEvent.Actor_LeaveAppear, null);
    }
}
