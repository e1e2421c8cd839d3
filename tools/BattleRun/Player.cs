using BattleCore;
using ZylFixLib;

namespace BattleRun;

/// <summary>
/// Steers a hero like somebody who watches the screen: walks up when nobody is there, stands still to strike, steps out of
/// the way of what flies, and keeps away from who strikes by hand.
/// </summary>
/// <param name="reaction">He looks anew after so many frames.</param>
public sealed class Player(BattleRunner battle, int reaction = 6)
{
    const int Directions = 12;
    const double WalkSpeed = 4, ShotSpeed = 6, ShotRadius = 0.9, Foresight = 1.4;

    /// <summary>Where one is cornered easily.</summary>
    const double SideWall = 4.6, LowerWall = -13, UpperWall = 11.5;

    int m_direction = -1;

    public void Play()
    {
        var context = battle.Battle.Context;
        if (context.actorMgr.GetPlayerEntityList() is not [{ IsDied: false } hero, ..]) return;
        if (battle.Frame % reaction == 0) m_direction = Choose(context, hero);
        battle.Input!.SetInputMoveCmd(hero, m_direction >= 0, (uint)(Math.Max(m_direction, 0) * 36000 / Directions));
    }

    static int Choose(BattleContext context, ActorEntity hero)
    {
        var enemies = context.actorMgr.GetAllActorsBySide(ActorEntitySide.SideDef).FindAll(enemy => !enemy.IsDied);
        if (enemies.Count == 0) return hero.Position.z < 0 ? Directions / 4 : -1;
        int best = -1;
        double least = Danger(context, hero, enemies, 0, 0) - 1;
        for (int i = 0; i < Directions; i++)
        {
            var (sin, cos) = Math.SinCos(i * Math.Tau / Directions);
            double danger = Danger(context, hero, enemies, cos * WalkSpeed, sin * WalkSpeed);
            if (danger < least) (best, least) = (i, danger);
        }
        return best;
    }

    static double Danger(BattleContext context, ActorEntity hero, List<ActorEntity> enemies, double speedX, double speedZ)
    {
        double danger = 0;
        for (double time = 0.1; time <= Foresight; time += 0.1)
        {
            double x = (double)hero.Position.x + speedX * time, z = (double)hero.Position.z + speedZ * time;
            danger += Beyond(Math.Abs(x), SideWall) + Beyond(z, UpperWall) + Beyond(-z, -LowerWall);
            if (!context.logic!.CheckPosIsValid(Exact(x), Exact(z))) danger += 1;
            foreach (var bullet in context.bulletMgr.GetBulletsForDebug())
            {
                if (bullet.m_casterSide != ActorEntitySide.SideDef || bullet is not FlyBullet) continue;
                var at = bullet.transform.position + bullet.transform.forward * Exact(ShotSpeed * time);
                if (Distance(at, x, z) < ShotRadius) danger += 4;
            }
            foreach (var enemy in enemies)
            {
                double reach = enemy.IsBoss() ? 4.4 : 2.6, distance = Distance(enemy.Position, x, z);
                if (distance < reach) danger += (reach - distance) * (enemy.CurrState == ActorStateID.Skill ? 2 : 1);
            }
        }
        return SeesAny(context, enemies, hero.Position.x + Exact(speedX * Foresight), hero.Position.z + Exact(speedZ * Foresight)) ? danger : danger + 1.5;
    }

    /// <summary>Behind cover nobody is hurt, and nobody wins.</summary>
    static bool SeesAny(BattleContext context, List<ActorEntity> enemies, FP x, FP z) => enemies.Exists(enemy =>
    {
        var way = new TSVector2(enemy.Position.x - x, enemy.Position.z - z);
        return !context.battle.Raycast(new(x, z), MoveUtil.BulletDefultHeight, way.normalized, way.magnitude, ActorEntityLayer.GetAllSceneColliderLayerMask(), out _, out _);
    });

    static FP Exact(double value) => FP.FromDecimal((decimal)value);

    static double Beyond(double at, double limit) => 2 * Math.Max(0, at - limit);

    static double Distance(in TSVector point, double x, double z) => Math.Sqrt(Math.Pow((double)point.x - x, 2) + Math.Pow((double)point.z - z, 2));
}
