namespace BattleCore;

/// <summary>
/// Decides like somebody who watches the screen: walks up when nobody is there, stands still to strike, steps out of
/// the way of what comes, and keeps away from who strikes by hand.
/// </summary>
public sealed class Watcher
{
    public const int Directions = 12;
    private const double WalkSpeed = 4,
        Foresight = 1.4,
        BestReach = 8;

    /// <summary>Where one is cornered easily.</summary>
    private const double SideWall = 4.6,
        LowerWall = -13,
        UpperWall = 11.5;

    private readonly Threats m_threats = new();

    /// <returns>A twelfth of the circle, from the right and counted to the left; below 0: stand.</returns>
    public int Choose(BattleContext context, ActorEntity hero)
    {
        if (context.logic is BattleIslandAdventureLevelLogic run)
            return Lead(run);
        m_threats.Look(context, hero);
        var enemies = context
            .actorMgr.GetAllActors()
            .FindAll(enemy => !enemy.IsDied && ActorEntityHelper.GetEnemySide(hero).IsMatch(enemy.ActorEntitySide));
        if (enemies.Count == 0)
            return hero.Position.z < 0 ? Directions / 4 : -1;
        if (context.logic!.PlayerOnlyMoveLeftRight())
            return Below(hero, enemies.MinBy(enemy => enemy.Position.z)!);
        int best = -1;
        double least = Danger(context, hero, enemies, 0, 0) - 1;
        for (int i = 0; i < Directions; i++)
        {
            var (sin, cos) = Math.SinCos(i * Math.Tau / Directions);
            double danger = Danger(context, hero, enemies, cos * WalkSpeed, sin * WalkSpeed);
            if (danger < least)
                (best, least) = (i, danger);
        }
        return best;
    }

    /// <summary>A band is led before what comes next; bad gates are left to the others.</summary>
    private static int Lead(BattleIslandAdventureLevelLogic run)
    {
        ActorEntity? next = null;
        foreach (ActorEntity item in run.Items.Monsters)
        {
            bool isBad =
                run.Items.GetItemData(item)?.CalcLibCfg is { } calc
                && (IslandAdvCalcType)calc.CalcType is IslandAdvCalcType.IA_CACLTYPE_SUB or IslandAdvCalcType.IA_CACLTYPE_DIV;
            if (!isBad && item.Position.z > run.Team.Place.z && (next == null || item.Position.z < next.Position.z))
                next = item;
        }
        return next == null ? -1 : Sideways(next.Position.x - run.Team.Place.x);
    }

    /// <summary>In line modes attacks go straight ahead: the enemy nearest to that line comes first.</summary>
    private static int Below(ActorEntity hero, ActorEntity enemy) => Sideways(enemy.Position.x - hero.Position.x);

    private static int Sideways(FP way)
    {
        if (FP.Abs(way) < FP.EN1 * 3)
            return -1;
        if (way > FP.Zero)
            return 0;
        return Directions / 2;
    }

    /// <summary>
    /// Who cannot walk but has shots that come back from walls aims where one goes through most of them.
    /// In radians, from the right and counted to the left.
    /// </summary>
    public static double Aim(BattleContext context, ActorEntity hero)
    {
        const int Steps = 240;
        var enemies = context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).FindAll(enemy => !enemy.IsDied);
        double best = Math.PI / 2,
            most = 0;
        for (int i = 0; i < Steps; i++)
        {
            double angle = i * Math.Tau / Steps,
                worth = Worth(context, hero.Position, angle, enemies);
            if (worth > most)
                (best, most) = (angle, worth);
        }
        return best;
    }

    /// <summary>One for each who is on its way, and a little more the nearer it comes to him.</summary>
    private static double Worth(BattleContext context, in TSVector from, double angle, List<ActorEntity> enemies)
    {
        const int Walls = 3;
        const double Reach = 0.75;
        Span<double> nearest = stackalloc double[enemies.Count];
        nearest.Fill(double.MaxValue);
        var (sin, cos) = Math.SinCos(angle);
        var at = new TSVector2(from.x, from.z);
        var way = new TSVector2(Exact(cos), Exact(sin));
        FP left = 26;
        for (int wall = 0; wall <= Walls && left > FP.Half; wall++)
        {
            bool rebounds = context.battle.Raycast(
                at,
                MoveUtil.BulletDefultHeight,
                way,
                left,
                ActorEntityLayer.GetAllSceneColliderLayerMask(),
                out TSVector hit,
                out TSVector normal
            );
            TSVector2 to = rebounds ? new(hit.x, hit.z) : at + way * left;
            for (int i = 0; i < enemies.Count; i++)
                nearest[i] = Math.Min(nearest[i], Beside(enemies[i].Position, at, to));
            if (!rebounds)
                break;
            left -= (to - at).magnitude;
            var flat = new TSVector2(normal.x, normal.z);
            way -= flat * (2 * TSVector2.Dot(way, flat));
            at = to + way * FP.EN1;
        }
        double worth = 0;
        foreach (double distance in nearest)
            worth += distance < Reach ? 1.2 - 0.2 * distance / Reach : 0;
        return worth;
    }

    private static double Beside(in TSVector point, TSVector2 from, TSVector2 to)
    {
        var (x, z) = ((double)(to.x - from.x), (double)(to.y - from.y));
        var (dx, dz) = ((double)(point.x - from.x), (double)(point.z - from.y));
        double along = Math.Clamp((dx * x + dz * z) / Math.Max(0.0001, x * x + z * z), 0, 1);
        return Math.Sqrt(Math.Pow(dx - along * x, 2) + Math.Pow(dz - along * z, 2));
    }

    private double Danger(BattleContext context, ActorEntity hero, List<ActorEntity> enemies, double speedX, double speedZ)
    {
        double away = enemies.Min(enemy =>
            Distance(enemy.Position, (double)hero.Position.x + speedX * Foresight, (double)hero.Position.z + speedZ * Foresight)
        );
        double danger =
            12 * Math.Max(0, away - BestReach) / BestReach
            + 12 * m_threats.Hits((double)hero.Position.x, (double)hero.Position.z, speedX, speedZ, Foresight, out _);
        for (double time = 0.1; time <= Foresight; time += 0.1)
        {
            double x = (double)hero.Position.x + speedX * time,
                z = (double)hero.Position.z + speedZ * time;
            danger += Beyond(Math.Abs(x), SideWall) + Beyond(z, UpperWall) + Beyond(-z, -LowerWall);
            if (!context.logic!.CheckPosIsValid(Exact(x), Exact(z)))
                danger += 1;
            foreach (var enemy in enemies)
            {
                double reach = enemy.IsBoss() ? 4.4 : 2.6,
                    distance = Distance(enemy.Position, x, z);
                if (distance < reach)
                    danger += reach - distance;
            }
        }
        return SeesAny(context, enemies, hero.Position.x + Exact(speedX * Foresight), hero.Position.z + Exact(speedZ * Foresight))
            ? danger
            : danger + 1.5;
    }

    /// <summary>Leaves out enemies behind cover, which attacks cannot reach.</summary>
    private static bool SeesAny(BattleContext context, List<ActorEntity> enemies, FP x, FP z) =>
        enemies.Exists(enemy =>
        {
            var way = new TSVector2(enemy.Position.x - x, enemy.Position.z - z);
            return !context.battle.Raycast(
                new(x, z),
                MoveUtil.BulletDefultHeight,
                way.normalized,
                way.magnitude,
                ActorEntityLayer.GetAllSceneColliderLayerMask(),
                out _,
                out _
            );
        });

    private static FP Exact(double value) => FP.FromDecimal((decimal)value);

    private static double Beyond(double at, double limit) => 2 * Math.Max(0, at - limit);

    private static double Distance(in TSVector point, double x, double z) =>
        Math.Sqrt(Math.Pow((double)point.x - x, 2) + Math.Pow((double)point.z - z, 2));
}
