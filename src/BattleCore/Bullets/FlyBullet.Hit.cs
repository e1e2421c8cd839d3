namespace BattleCore;

/// <summary>What the bullet meets on its way.</summary>
public partial class FlyBullet
{
    /// <returns>False when the flight ends here.</returns>
    public virtual bool CheckBulletHit(
        FP nowTime,
        TSVector prevPos,
        out bool hasReflect,
        ref TSVector currPos,
        ref TSVector currFlyDir,
        bool isFlyBacking
    )
    {
        hasReflect = false;
        var type = m_elemData.m_bulletTestParam.m_type;
        var way = currPos - prevPos;
        FP dist = way.magnitude;
        if (dist <= FP.Zero)
            return true;
        var dir = way / dist;

        if (type != SkillBulletTestType.None && m_maskActor)
        {
            if (!CheckActors(nowTime, type, prevPos, dir, dist, ref currPos, ref currFlyDir, out bool moved, isFlyBacking))
                return false;
            if (moved)
            {
                way = currPos - prevPos;
                dist = way.magnitude;
                if (dist <= FP.Zero)
                    return true;
                dir = way / dist;
                hasReflect = true;
            }
        }
        if (isFlyBacking)
            return true;

        bool hits =
            type == SkillBulletTestType.SphereRay
                ? PhyWorldRaycastUtil.Raycast(Context, prevPos, dir, dist, m_sceneLayerMask, out var sceneHit, m_sceneExceptTag)
                : Raycast(prevPos, dir, out sceneHit, dist, m_sceneLayerMask, m_sceneExceptTag);
        if (!hits)
            return true;
        if (!ProcessHitScene(prevPos, dir, sceneHit, ref currFlyDir, ref currPos))
            return false;
        hasReflect = true;
        return true;
    }

    public virtual void OnHitTarget(TSVector flyDir, ActorEntity actor)
    {
        if (ActorEntityHelper.IsDied(actor))
            return;
        var impact = m_elemData.m_impactData;
        var damage = m_damageInfo;
        if (impact.m_ImpactType != SkillImpactType.IMPACT_NONE)
        {
            m_hitInfo.Set(m_skillId, m_caster, actor, impact.m_damageType);
            var helper = Context.damageHelper;
            helper.CalWeaponDamage(
                m_hitInfo,
                damage,
                m_damageRatio,
                helper.RowOf(m_damageAttr, impact.m_damageIndex, m_skillId),
                m_fiveEleDamageRatio
            );
        }
        else
        {
            damage = m_noDamage;
            damage.Reset();
        }
        damage.m_damageRatio = m_damageRatio;
        damage.m_fiveDamageRatio = m_fiveEleDamageRatio;
        m_shootData.Set(actor, m_shootId, flyDir, damage);
        m_repeatMgr!.TriggerShootEvent(m_skillId, m_shootData);
        m_shootData.Reset(0);
        damage.impactDir = flyDir;
        ActorEntityEventHelper.SendSkillImpacted(actor, m_caster, damage, impact, m_source);
    }

    private bool CheckActors(
        FP now,
        SkillBulletTestType type,
        TSVector prevPos,
        TSVector dir,
        FP dist,
        ref TSVector currPos,
        ref TSVector currFlyDir,
        out bool moved,
        bool isFlyBacking
    )
    {
        moved = false;
        if (m_nextReflectHitActor is not null)
        {
            var next = m_nextReflectHitActor;
            m_nextReflectHitActor = null;
            return ProcessHitActor(now, ref currFlyDir, next, ref currPos, out moved, isFlyBacking);
        }
        bool found =
            type == SkillBulletTestType.LineRay
                ? RaycastActor(prevPos, dir, out var hit, dist)
                : SphereCastActor(prevPos, m_elemData.m_bulletTestParam.m_radius, dir, out hit, dist);
        bool checksScene = m_needCheckSceneBeforeActor;
        m_needCheckSceneBeforeActor = false;
        if (!found || checksScene && IsBehindWall(prevPos, dir, dist, hit.actor!))
            return true;
        return ActorEntityHelper.IsDied(hit.actor)
            || ProcessHitActor(now, ref currFlyDir, hit.actor!, ref currPos, out moved, isFlyBacking);
    }

    /// <summary>The first test reaches back to the caster, and a wall can stand in between.</summary>
    private bool IsBehindWall(TSVector prevPos, TSVector dir, FP dist, ActorEntity actor)
    {
        if (!Raycast(prevPos, dir, out var sceneHit, dist, m_sceneLayerMask, m_sceneExceptTag))
            return false;
        return sceneHit.distance * sceneHit.distance < MoveUtil.GetXZForward(actor.Position, prevPos).sqrMagnitude;
    }

    private bool ProcessHitActor(
        FP now,
        ref TSVector flyDir,
        ActorEntity actor,
        ref TSVector currPos,
        out bool currPosChanged,
        bool isFlyBacking
    )
    {
        currPosChanged = false;
        if (ReferenceEquals(actor, m_firstIgnorActor))
        {
            m_firstIgnorActor = null;
            return true;
        }
        if (ReferenceEquals(actor, m_lastHitActor) && m_lastHitActorTime + m_minHitInterval > now)
            return true;
        m_lastHitActor = actor;
        m_lastHitActorTime = now;
        if (m_hasShootPointFunc)
            m_shootPointFunc.Limit.CheckHitRecord(now, actor);
        OnHitTarget(flyDir, actor);

        if (!isFlyBacking)
        {
            if (m_bulletData.m_hitActorType == SkillBulletHitActorType.HitNormal)
                return false;
            if (m_bulletData.m_hitActorType == SkillBulletHitActorType.HitReflect)
            {
                if (!BounceFrom(actor, ref flyDir, ref currPos))
                    return false;
                currPosChanged = true;
            }
        }
        m_damageRatio *= m_bulletData.m_hitActorDamageRatio;
        m_fiveEleDamageRatio *= m_bulletData.m_hitActorDamageRatio;
        return true;
    }

    private bool BounceFrom(ActorEntity actor, ref TSVector flyDir, ref TSVector currPos)
    {
        if (m_reflectActorCount >= m_bulletData.m_reflectEnemyCount)
            return false;
        m_reflectActorCount++;
        var next = FindNextNearEnemyActor(actor, m_bulletData.m_reflectEnemyDistance);
        if (next == null)
            return false;

        var pos = MoveUtil.SetXZ(currPos, actor.Position);
        var way = MoveUtil.GetXZForward(next.Position, pos);
        FP reach = next.ConfigData.RuntimeCapusRadius;
        if (m_elemData.m_bulletTestParam.m_type == SkillBulletTestType.SphereRay)
            reach += m_elemData.m_bulletTestParam.m_radius;
        if (way.sqrMagnitude > reach * reach)
            flyDir = TSVecterNormalizeUtil.TSVectorNormalized(way);
        else
            m_nextReflectHitActor = next;
        currPos = pos;
        if (m_bulletData.m_lockTarget)
            m_lockTarget = next;
        if (!m_reflectedList.Contains(actor))
            m_reflectedList.Add(actor);
        return true;
    }

    private ActorEntity? FindNextNearEnemyActor(ActorEntity centerActor, FP maxDist)
    {
        var next = new NextTarget(m_reflectedList, centerActor.Position, maxDist);
        foreach (var actor in Context.actorMgr.GetAllActorsBySide(centerActor.ActorEntitySide))
            if (!ReferenceEquals(actor, centerActor) && !actor.IsDied)
                next.Offer(actor);
        return next.Actor;
    }

    private bool ProcessHitScene(TSVector startPos, TSVector checkDir, PhyHitInfo hit, ref TSVector currFlyDir, ref TSVector currPos)
    {
        m_hitSceneCount++;
        if (m_bulletData.m_sceneReflectCount < m_hitSceneCount)
        {
            m_repeatMgr!.TriggerHitSceneEvent(m_skillId, m_shootId, currFlyDir, hit);
            return false;
        }
        currFlyDir = TSVecterNormalizeUtil.TSVectorNormalized(TSVector.Reflect(checkDir, hit.normal));
        if (!m_hasGravity)
            currFlyDir.y = FP.Zero;
        currPos = startPos + checkDir * TSMath.Max(FP.Zero, hit.distance - FP.EN2);
        m_damageRatio *= m_bulletData.m_hitSceneDamageRatio;
        m_fiveEleDamageRatio *= m_bulletData.m_hitSceneDamageRatio;
        return true;
    }
}
