namespace BattleCore;

/// <summary>Gives its buff again and again to whoever stands on it.</summary>
public sealed class IceEntity(BattleContext context) : ActingItemEntity(context)
{
    protected override FTimer CreateTimer(Action tick) => Context.timerMgr.CreateLoopTimer("grass update timer", FP.EN1, tick);

    protected override void CheckCollision()
    {
        FindActors(AllButMonsters);
        foreach (ActorEntity actor in m_listHit)
        {
            AddBuff(actor, m_itemCfg.BuffId, FP.Zero);
            if (GoAfterActing())
                return;
        }
    }
}
