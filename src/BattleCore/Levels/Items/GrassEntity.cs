namespace BattleCore;

/// <summary>Hides players who stand in it, and marks the monsters.</summary>
public sealed class GrassEntity(BattleContext context) : ActingItemEntity(context)
{
    private const int Hidden = 0;
    private const int Visible = 1;

    private readonly Dictionary<uint, FP> m_dotActorDic = [];
    private bool m_havePlayerEnter;

    protected override FTimer CreateTimer(Action tick) => Context.timerMgr.CreateLoopTimer("grass update timer", FP.EN1, tick);

    protected override void CheckCollision()
    {
        FindActors(Monsters);
        foreach (ActorEntity actor in m_listHit)
        {
            if (m_dotActorDic.TryGetValue(actor.ActorID, out FP last) && Context.time - last < m_itemCfg.DotTime)
                continue;
            m_dotActorDic[actor.ActorID] = Context.time;
            if (actor.ActorType == ActorEntityType.eMonster)
                AddBuff(actor, m_itemCfg.ForMonsterBuffId, FP.Zero);
            if (GoAfterActing())
                return;
        }

        // Both events of a tick become one, so that only who has left is seen again.
        if (m_havePlayerEnter)
        {
            List<ActorEntity> attackers = Context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideAtk);
            if (attackers.Count == 0)
                return;
            foreach (ActorEntity actor in attackers)
                Show(actor, Visible);
            m_havePlayerEnter = false;
        }
        FindActors(Attackers);
        foreach (ActorEntity actor in m_listHit)
        {
            if (actor.ActorType != ActorEntityType.eGamePlayer)
                continue;
            Show(actor, Hidden);
            m_havePlayerEnter = true;
            if (GoAfterActing())
                return;
        }
    }

    private static void Show(ActorEntity actor, int intensity)
    {
        if (actor.visual != null && actor.ActorType == ActorEntityType.eGamePlayer)
            actor.SendVisualEvent(EntityVisualEvent.ACTOR_GRASS_INTENSITY, intensity, true, false);
    }
}
