namespace BattleCore;

/// <summary>One number for the whole state of a battle: two battles that agree in it have gone the same way.</summary>
public static class BattleStateHash
{
    private const ulong Offset = 14695981039346656037;
    private const ulong Prime = 1099511628211;

    public static ulong Of(Battle battle)
    {
        BattleContext context = battle.Context;
        ulong hash = context.random.StateHash(Add(Offset, context.time.RawValue));
        foreach (ActorEntity actor in context.actorMgr.GetAllActors())
            hash = Add(hash, actor);
        foreach (Bullet bullet in context.bulletMgr.GetBulletsForDebug())
        {
            hash = Add(hash, bullet.m_skillId);
            hash = Add(Add(hash, bullet.transform.position), bullet.transform.forward);
        }
        return Add(hash, context.IsBattleFinish ? 1 : 0);
    }

    private static ulong Add(ulong hash, ActorEntity actor)
    {
        ActorData data = actor.ActorData;
        hash = Add(hash, actor.ActorID);
        hash = Add(hash, (int)actor.CurrState);
        hash = Add(hash, data.HP);
        hash = Add(hash, data.MP);
        hash = Add(hash, data.AttrData.MaxHP);
        hash = Add(hash, data.Shield + ((long)data.ShieldNew << 32));
        return Add(Add(hash, actor.Position), actor.Forward);
    }

    private static ulong Add(ulong hash, in TSVector vector) =>
        Add(Add(Add(hash, vector.x.RawValue), vector.y.RawValue), vector.z.RawValue);

    private static ulong Add(ulong hash, long value)
    {
        // Mixed well, so that differences in high bits reach all others.
        hash = (hash ^ (ulong)value) * Prime;
        return hash ^ hash >> 29;
    }
}
