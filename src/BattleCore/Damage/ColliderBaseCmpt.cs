/*
 * Runs a loop timer whose tick asks CheckColliderActor for a touching actor and hands it to
 * OnColliderByActor. Subclasses override these two to choose whom to look for and what a touch
 * does. Awake starts the timer only for an actor with a MoveCmpt, and OnDestroy ends it. Each tick
 * reports at most one actor.
 */
namespace BattleCore;

/// <summary>Looks at fixed intervals whether its actor touches another one.</summary>
public class ColliderBaseCmpt : ActorEntityCmpt
{
    private readonly FMultiList<ActorEntity> m_listResult = new();
    private FTimer? m_checkColliderTimer;

    public override void Awake()
    {
        FP interval = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.CheckMonsterColliderDurTime);
        BLogger.EditorAssert(interval > FP.EN3, "CheckMonsterColliderDurTime invalid");
        if (OwnActor.MoveCmpt == null)
            return;
        // Runs before the timer exists, so a subclass is set up before its first check.
        _OnAwake();
        m_checkColliderTimer = Context.timerMgr.CreateLoopTimer("ColliderDamageCmpt", interval, CheckCollider);
    }

    public override void OnDestroy()
    {
        Context.timerMgr.DestroyTimer(ref m_checkColliderTimer);
    }

    public virtual void _OnAwake() { }

    public virtual void OnColliderByActor(ActorEntity collider) { }

    /// <summary>The first enemy with body damage that touches the actor.</summary>
    public virtual ActorEntity? CheckColliderActor()
    {
        Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(OwnActor), m_listResult);
        while (m_listResult.MoveNext())
        {
            var actor = m_listResult.Current;
            var config = actor.ConfigData;
            // The distance is computed last, only for actors that passed the other tests.
            // OnColliderByActor can thus expect a damage row from this version.
            if (
                !ActorEntityHelper.IsDied(actor)
                && config.m_colliderDamageAttr != null
                && actor.ColliderEnable
                && config.m_hasColliderDamage
                && Touches(actor)
            )
                return actor;
        }
        return null;
    }

    public void CheckCollider()
    {
        // Only this tick is skipped; the timer goes on, so checks resume when the state changes.
        if (ActorEntityHelper.IsDied(OwnActor) || OwnActor.IsVirtualSpirit)
            return;
        var collider = CheckColliderActor();
        if (collider != null)
            OnColliderByActor(collider);
    }

    /// <summary>Circle against circle on the ground, whatever the heights.</summary>
    protected bool Touches(ActorEntity actor)
    {
        var way = MoveUtil.GetXZForward(actor.Position, OwnActor.Position);
        // Radii of 0.5 and 0.7 touch up to a distance of 1.2, the border included.
        return way.magnitude <= OwnActor.ConfigData.RuntimeCapusRadius + actor.ConfigData.RuntimeCapusRadius;
    }
}
