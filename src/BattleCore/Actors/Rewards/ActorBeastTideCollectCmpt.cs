/*
 * Starts a loop timer in Awake and destroys it in OnDestroy. Each tick queries the items in a box
 * around the actor, keeps those within reach and then lets the actor try to collect them. Both
 * lists are reused from tick to tick, so each is emptied before the tick ends.
 */
namespace BattleCore;

/// <summary>Picks up what lies around the player while hordes come.</summary>
public sealed class ActorBeastTideCollectCmpt : ActorEntityCmpt
{
    private static readonly FP s_interval = FP.EN1;

    private readonly FMultiList<BeastTideCollectItemEntity> m_near = new();
    private readonly List<BeastTideCollectItemEntity> m_reached = [];
    private FTimer? m_timer;
    private FP m_range;
    private FP m_mostRange;

    public override void Awake()
    {
        m_range = BeastTideConfigMgr.Instance.GetBeastTideFloatParam(BeastTideParam.BEAST_TIDE_ACTOR_PICK_RANGE);
        m_mostRange = BeastTideConfigMgr.Instance.GetBeastTideFloatParam(BeastTideParam.BEAST_TIDE_COLLECT_MAX_DIS);
        m_timer = Context.timerMgr.CreateLoopTimer(nameof(ActorBeastTideCollectCmpt), s_interval, OnTimer);
    }

    public override void OnDestroy() => Context.timerMgr.DestroyTimer(ref m_timer);

    private void OnTimer()
    {
        if (m_actor.IsDied || Context.logic?.GetBeastTideCollectMgr() is not { } items)
            return;
        // Base range 2 and PickUpRange 1.5 give 2 + 1 + 1.5 = 4.5, or 4 when the cap is 4.
        FP range = TSMath.Min(m_range + 1 + m_actor.ActorData.AttrData.PickUpRange, m_mostRange);
        items.CollectDataIndexer.GetAABBBoxCollectItem(m_actor.Position, range * 2, range * 2, m_near);
        TSVector2 position = m_actor.transform.position2d;
        while (m_near.MoveNext())
        {
            BeastTideCollectItemEntity item = m_near.Current;
            // An item with its own radius ignores the actor's range. Squares are compared, which
            // spares a square root.
            FP reach = item.HasOwnRadius ? item.PickRadius : range;
            if (TSVector2.DistanceSquared(item.transform.position2d, position) <= reach * reach)
                m_reached.Add(item);
        }
        m_near.Clear();
        // Who picks something up changes the lists that were walked.
        foreach (BeastTideCollectItemEntity item in m_reached)
            item.TryCollect(m_actor);
        m_reached.Clear();
    }
}
