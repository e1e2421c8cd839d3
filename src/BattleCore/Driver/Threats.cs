namespace BattleCore;

/// <summary>Visible threats to the hero: projectiles, marked ground, melee swings.</summary>
public sealed class Threats
{
    private const double Body = 0.4;

    /// <summary>From wall to wall.</summary>
    private const double Across = 16;

    /// <summary>So long one may stay on ice.</summary>
    private const double MostOnIce = 0.9;

    /// <param name="SpeedX">Of a blow that moves; its place is that of this moment.</param>
    /// <param name="From">Seconds until it hurts.</param>
    private readonly record struct Blow(
        double X,
        double Z,
        double SpeedX,
        double SpeedZ,
        double From,
        double To,
        double Radius,
        double Angle,
        double Heading,
        double Length
    );

    private readonly List<Blow> m_blows = [];
    private readonly Dictionary<ShootPointBullet, (uint Life, FP Since)> m_areas = [];

    public int Flying { get; private set; }
    public int Marked { get; private set; }

    public void Look(BattleContext context, ActorEntity hero)
    {
        ActorEntitySideFilter against = ActorEntityHelper.GetEnemySide(hero);
        m_blows.Clear();
        (Flying, Marked) = (0, 0);
        foreach (var bullet in context.bulletMgr.GetBulletsForDebug())
        {
            if (!against.IsMatch(bullet.m_casterSide))
                continue;
            var (at, ahead) = (bullet.transform.position, bullet.transform.forward);
            if (bullet is FlyBullet flying)
            {
                double speed = (double)flying.m_bulletData.m_initMoveSpeed;
                m_blows.Add(
                    new(
                        (double)at.x,
                        (double)at.z,
                        (double)ahead.x * speed,
                        (double)ahead.z * speed,
                        (double)flying.Delay,
                        3,
                        Body + 0.25,
                        0,
                        0,
                        0
                    )
                );
                Flying++;
            }
            else if (bullet is RayBullet)
            {
                TSVector beam = at - bullet.transform.SourcePosition;
                Point(bullet.transform.SourcePosition, beam, 0, 0.7, (double)beam.magnitude);
                Marked++;
            }
            else if (bullet is ShootPointBullet area)
            {
                if (!m_areas.TryGetValue(area, out var seen) || seen.Life != area.m_sessSeq)
                    m_areas[area] = seen = (area.m_sessSeq, context.time);
                double left = (double)(area.m_elemData.m_shootFireCount.m_delayStart - (context.time - seen.Since));
                // what burns on and on is a threat for as long as it lies there
                double life =
                    area.m_elemData.m_shootFireCount.m_fireCount == 0
                        ? (double)(area.m_elemData.m_shootPointLife.m_lifeTime - (context.time - seen.Since))
                        : 0;
                Add(area.m_elemData, at, ahead, default, Math.Max(0, left - 0.1), Math.Max(life, Math.Max(0, left) + 0.2));
                Marked++;
            }
        }
        foreach (var enemy in context.actorMgr.GetAllActors())
            if (!enemy.IsDied && against.IsMatch(enemy.ActorEntitySide) && enemy.SkillCaster?.SkillPlayData is { IsFrontStatus: true } cast)
                Foresee(context, enemy, cast);
        FeelGround(hero);
        foreach (LevelItemEntity item in context.logic!.MapItems)
            if (item is ActingItemEntity && Hurts((int)item.Row.BuffId))
                Watch(context, item);
    }

    /// <summary>How much of the way is hit, and when first; no time when nothing hits.</summary>
    public double Hits(double x, double z, double speedX, double speedZ, double within, out double first)
    {
        first = double.MaxValue;
        double hits = 0;
        foreach (var blow in m_blows)
        {
            for (double time = Math.Max(0.05, blow.From); time <= Math.Min(within, blow.To + 0.05); time += 0.07)
            {
                if (!Strikes(blow, x + speedX * time, z + speedZ * time, time))
                    continue;
                first = Math.Min(first, time);
                hits++;
                break;
            }
        }
        return hits;
    }

    private static bool Strikes(in Blow blow, double x, double z, double time)
    {
        var (dx, dz) = (x - blow.X - blow.SpeedX * (time - blow.From), z - blow.Z - blow.SpeedZ * (time - blow.From));
        if (blow.Length > 0)
        {
            var (sin, cos) = Math.SinCos(blow.Heading);
            double along = dx * cos + dz * sin,
                aside = dz * cos - dx * sin;
            return Math.Abs(along) < blow.Length / 2 + Body && Math.Abs(aside) < blow.Radius + Body;
        }
        double distance = Math.Sqrt(dx * dx + dz * dz);
        if (distance > blow.Radius)
            return false;
        if (blow.Angle <= 0 || distance < Body)
            return true;
        double turn = Math.Abs(Math.IEEERemainder(Math.Atan2(dz, dx) - blow.Heading, Math.Tau));
        return turn < blow.Angle / 2 + 0.2;
    }

    /// <summary>Ground that heats up, and sleep, hit only a hero who stands still: counted as a weak threat on his own place.</summary>
    private void FeelGround(ActorEntity hero)
    {
        foreach (BufferItem buff in hero.BuffMgr.GetBuffList())
        {
            BuffFuncData func = buff.m_attrConfig.FuncData;
            if (
                (BuffFuncType)func.FuncId == BuffFuncType.FuncIdleAddBuf
                && BuffConfigMgr.Instance.GetBuffConfig((int)func.FuncParam[1]) is { } next
                && (
                    (SkillAttrDamageType)next.FindAttr(1).DotDamageData.AttrType == SkillAttrDamageType.ATTR_TYPE_DMG_RATIO
                    || (BuffStateID)next.buffConfig.State.StateID == BuffStateID.BUFF_STATE_SLEEP
                )
            )
                m_blows.Add(new((double)hero.Position.x, (double)hero.Position.z, 0, 0, 0.5, 3, 0.3, 0, 0, 0));
        }
    }

    /// <summary>Strings that tighten, logs that swing, ice on which one must not stay.</summary>
    private void Watch(BattleContext context, LevelItemEntity item)
    {
        switch (item)
        {
            case JianciTrapEntity trap:
                double change = Math.Max(0, (double)(trap.NextChange - context.time));
                if (trap.IsOut)
                    Lie(item, 0, change);
                else
                    Lie(item, change, change + 2);
                break;
            case WheelTrapEntity log:
                TSVector way = log.Velocity;
                double turns = (double)log.TurnsIn;
                Lie(item, 0, turns, (double)way.x, (double)way.z);
                Lie(item, turns, turns + 1, -(double)way.x, -(double)way.z, (double)way.x * turns, (double)way.z * turns);
                break;
            case IceEntity:
                Lie(item, MostOnIce, 3);
                break;
            default:
                Lie(item, 0, 3);
                break;
        }
    }

    private void Lie(
        LevelItemEntity item,
        double from,
        double to,
        double speedX = 0,
        double speedZ = 0,
        double aheadX = 0,
        double aheadZ = 0
    )
    {
        TSVector middle = item.GetCenterPos();
        m_blows.Add(
            new((double)middle.x + aheadX, (double)middle.z + aheadZ, speedX, speedZ, from, to, item.Row.Height / 2.0, 0, 0, item.Row.Width)
        );
    }

    /// <summary>What lies there may also do good.</summary>
    private static bool Hurts(int buffId, int depth = 0)
    {
        if (buffId == 0 || depth > 3 || BuffConfigMgr.Instance.GetBuffConfig(buffId) is not { } buff)
            return false;
        if (
            (BuffStateID)buff.buffConfig.State.StateID
                is BuffStateID.BUFF_STATE_STUN
                    or BuffStateID.BUFF_STATE_NO_MOVE
                    or BuffStateID.BUFF_STATE_NO_SKILL
            || buff.buffConfig.TriggerStackNum > 0
        )
            return true;
        SkillAttrDamageData effect = buff.FindAttr(1).DotDamageData;
        return (SkillAttrDamageType)effect.AttrType switch
        {
            SkillAttrDamageType.ATTR_TYPE_DMG_RATIO or SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND => true,
            SkillAttrDamageType.ATTR_LEARN_BUFF => Hurts((int)effect.Param1, depth + 1)
                || Hurts((int)effect.Param2, depth + 1)
                || Hurts((int)effect.Param3, depth + 1),
            _ => false,
        };
    }

    private void Foresee(BattleContext context, ActorEntity enemy, SkillPlayData cast)
    {
        double past = cast.Status == SkillPlayStatus.PlayingAim ? 0 : (double)(context.time - cast.m_startTime);
        var ahead = enemy.Forward;
        double rush = 0,
            rushFrom = 0,
            rushTo = 0;
        foreach (var leap in cast.m_dispData.m_allElemTranslate)
        {
            if (leap.m_transParam.m_destType != SkillMoveDestType.SKILL_MOVE_DEST_FORWARD)
            {
                ForeseeLanding(enemy, cast, (double)leap.m_triggleStart.m_eventTime - past, (double)leap.m_triggleStop.m_eventTime - past);
                continue;
            }
            (rush, rushFrom, rushTo) = (
                (double)leap.m_transParam.m_initSpeed,
                (double)leap.m_triggleStart.m_eventTime - past,
                (double)leap.m_triggleStop.m_eventTime - past
            );
        }
        if (rush > 0 && rushTo > 0)
        {
            double way = rush * (rushTo - Math.Max(0, rushFrom));
            m_blows.Add(
                new(
                    (double)enemy.Position.x + (double)ahead.x * way / 2,
                    (double)enemy.Position.z + (double)ahead.z * way / 2,
                    0,
                    0,
                    Math.Max(0, rushFrom),
                    rushTo,
                    0.7,
                    0,
                    Math.Atan2((double)ahead.z, (double)ahead.x),
                    way
                )
            );
            return;
        }
        foreach (var ray in cast.m_dispData.m_allElemBullet)
        {
            double from = (double)ray.m_triggleStart.m_eventTime - past;
            if (ray.m_bulletData.m_bulletType == SkillBulletType.RayBullet && from > 0)
                Point(enemy.Position, ahead, from, from + 0.7, Across);
        }
        foreach (var area in cast.m_dispData.m_allElemShootPoint)
        {
            double from = (double)area.m_triggleStart.m_eventTime - past;
            if (area.m_triggerType == SkillElemTriggerType.TriggerTypeRange && from > 0)
                Add(
                    area,
                    enemy.Position,
                    ahead,
                    area.m_position.m_posOffset,
                    from + (double)area.m_shootFireCount.m_delayStart,
                    from + 0.2
                );
        }
    }

    private void Point(TSVector source, TSVector way, double from, double to, double length)
    {
        double heading = Math.Atan2((double)way.z, (double)way.x);
        var (sin, cos) = Math.SinCos(heading);
        m_blows.Add(new((double)source.x + cos * length / 2, (double)source.z + sin * length / 2, 0, 0, from, to, 0.5, 0, heading, length));
    }

    private void ForeseeLanding(ActorEntity enemy, SkillPlayData cast, double up, double down)
    {
        if (up > 0 || down <= 0)
            return;
        foreach (var area in cast.m_dispData.m_allElemShootPoint)
            if (area.m_triggleRepeat.m_eventType == SkillRepeatTriggleEvent.TranslateFinishEvent)
                Add(area, enemy.TranslatePos, enemy.Forward, default, Math.Max(0, down - 0.1), down + 0.2);
    }

    private void Add(SkillElemShootPoint area, TSVector at, TSVector ahead, TSVector offset, double from, double to)
    {
        var test = area.m_shootTestParam;
        double heading = Math.Atan2((double)ahead.z, (double)ahead.x),
            distance = (double)test.m_centerParam.m_distance;
        double x = (double)at.x + (double)ahead.x * distance + (double)offset.x,
            z = (double)at.z + (double)ahead.z * distance + (double)offset.z;
        if (test.m_type is SkillShootTestType.SHOOTTEST_RECT or SkillShootTestType.SHOOTTEST_DYNAMIC_RAY)
            m_blows.Add(
                new(x, z, 0, 0, from, Math.Max(to, from + 0.1), (double)test.m_rect.m_width / 2, 0, heading, (double)test.m_rect.m_length)
            );
        else
            m_blows.Add(
                new(
                    x,
                    z,
                    0,
                    0,
                    from,
                    Math.Max(to, from + 0.1),
                    (double)test.m_range.m_radiusOut + Body,
                    test.m_type == SkillShootTestType.SHOOTTEST_RANGE ? (double)test.m_range.m_angle * Math.PI / 180 : 0,
                    heading,
                    0
                )
            );
    }
}
