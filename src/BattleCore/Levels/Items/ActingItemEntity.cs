namespace BattleCore;

/// <summary>An item that does something to those who stand on it.</summary>
public abstract class ActingItemEntity(BattleContext context) : LevelItemEntity(context)
{
    protected static readonly ActorEntitySideFilter Monsters = new(ActorEntitySide.SideDef, false);
    protected static readonly ActorEntitySideFilter Attackers = new(ActorEntitySide.SideAtk, false);
    protected static readonly ActorEntitySideFilter AllButMonsters = new(ActorEntitySide.SideDef, true);

    protected readonly List<ActorEntity> m_listHit = [];
    private FTimer? m_updateTimer;
    private bool m_isGone;

    public override void OnInit() => m_updateTimer = CreateTimer(Tick);

    public override void OnDestroy()
    {
        m_isGone = true;
        Context.timerMgr.DestroyTimer(ref m_updateTimer);
    }

    public virtual void OnUpdate() { }

    public virtual bool NeedCheckCollision() => true;

    protected abstract FTimer CreateTimer(Action tick);
    protected abstract void CheckCollision();

    protected void FindActors(ActorEntitySideFilter side) =>
        Context.actorMgr.Physics.BoxOverlapActor(
            GetCenterPos(),
            (int)m_itemCfg.Width,
            (int)m_itemCfg.Height,
            transform.forward,
            m_listHit,
            side
        );

    /// <summary>True when that was the end of the item.</summary>
    protected bool GoAfterActing()
    {
        if (m_itemCfg.AutoDestroy == 1)
            Context.logic!.DestroyItem(this);
        return m_isGone;
    }

    protected static void AddBuff(ActorEntity actor, uint buffId, FP promoteVal)
    {
        if (buffId != 0)
            actor.BuffMgr?.AddBuff((int)buffId, null, false, 0, promoteVal);
    }

    private void Tick()
    {
        FlushVisualEvent();
        OnUpdate();
        if (NeedCheckCollision())
            CheckCollision();
    }
}
