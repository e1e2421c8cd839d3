namespace BattleCore;

/// <summary>Looks at a horde as a player would: where is room, and what glitters there?</summary>
public sealed class HordeWatcher
{
    private const int Directions = Watcher.Directions;
    private const double Step = 2.2,
        SideWall = 4.2,
        LowerWall = -11.5,
        UpperWall = 11.5,
        Sight = 3.2;

    private readonly FMultiList<BeastTideCollectItemEntity> m_things = new();

    /// <returns>A twelfth of the circle, from the right and counted to the left; below 0: stand.</returns>
    public int Choose(BattleContext context, ActorEntity hero)
    {
        int best = -1;
        double most = Worth(context, hero.Position, 0, 0) + 1.2;
        for (int i = 0; i < Directions; i++)
        {
            var (sin, cos) = Math.SinCos(i * Math.Tau / Directions);
            double worth = Worth(context, hero.Position, cos * Step, sin * Step);
            if (worth > most)
                (best, most) = (i, worth);
        }
        return best;
    }

    private double Worth(BattleContext context, in TSVector from, double wayX, double wayZ)
    {
        double x = (double)from.x + wayX,
            z = (double)from.z + wayZ;
        double worth = -3 * (Math.Max(0, Math.Abs(x) - SideWall) + Math.Max(0, z - UpperWall) + Math.Max(0, LowerWall - z));
        foreach (ActorEntity enemy in context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef))
        {
            if (enemy.IsDied)
                continue;
            double size = enemy.IsBoss() || enemy.IsElite() ? 2 : 1;
            worth -=
                size * Math.Max(0, Sight * size - Distance(enemy.Position, x, z))
                + 2 * size * Math.Max(0, 1.2 * size - Distance(enemy.Position, x - wayX / 2, z - wayZ / 2));
        }
        if (context.logic?.GetBeastTideCollectMgr() is { } things)
        {
            things.CollectDataIndexer.GetAABBBoxCollectItem(
                new TSVector(FP.FromDecimal((decimal)x), 0, FP.FromDecimal((decimal)z)),
                4,
                4,
                m_things
            );
            worth += Math.Min(2.5, 0.25 * m_things.Count);
            m_things.Clear();
        }
        return worth;
    }

    private static double Distance(in TSVector point, double x, double z) =>
        Math.Sqrt(Math.Pow((double)point.x - x, 2) + Math.Pow((double)point.z - z, 2));
}
