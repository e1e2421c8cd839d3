/*
 * Summons monsters at once or after a delay. DelaySummonNpc decides when, SummonNpc builds the
 * birth data and loops over the count, RandomPoint draws a place and StopAtWall pulls it back in
 * front of walls. The waiting timer is kept in the battle's bullet manager and not in the handle,
 * which lets the static methods work without one. The random draws come from the battle's shared
 * source, so their number and order matter.
 */
namespace BattleCore;

/// <summary>Summons monsters for the caster's side.</summary>
public class SkillSummonNpcHandle(SkillElemSummonNpc elemData) : SkillShootBaseHandle<SkillElemSummonNpc>(elemData)
{
    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType) =>
        DelaySummonNpc(Context, CasterActor.Position, TSVector.forward, m_elemData, CasterActor);

    /// <summary>
    /// There is no OnStop here: a summon that is still waiting outlives the stop of the element and
    /// is cancelled when the handle is destroyed.
    /// </summary>
    public override void OnDestroy() => DestroyTimer(Context);

    /// <summary>One delayed summon can wait in a battle: a newer one replaces it, and the end of any summon element cancels it.</summary>
    public static void DestroyTimer(BattleContext context)
    {
        context.timerMgr.DestroyTimer(ref context.bulletMgr.m_summonTimer);
    }

    public static void DelaySummonNpc(
        BattleContext context,
        TSVector position,
        TSVector hitForward,
        SkillElemSummonNpc elem,
        ActorEntity actorEntity
    )
    {
        // An immediate summon leaves one that is already waiting untouched.
        if (elem.m_delayShowTime <= FP.Zero)
        {
            SummonNpc(context, position, hitForward, elem, actorEntity);
            return;
        }
        DestroyTimer(context);
        // The position is fixed when the wait begins, so the monsters appear relative to where the
        // caster stood then, while SummonNpc reads his side and current position when the timer
        // fires.
        context.bulletMgr.m_summonTimer = context.timerMgr.CreateOnceTimer("DelaySummonNpc", elem.m_delayShowTime, () =>
            SummonNpc(context, position, hitForward, elem, actorEntity)
        );
    }

    public static void SummonNpc(
        BattleContext context,
        TSVector position,
        TSVector hitForward,
        SkillElemSummonNpc elem,
        ActorEntity actorEntity
    )
    {
        if (elem.m_summonNpcCount < 1)
            return;
        var createData = ActorEntityCreateData.CreateMonsterCreateData(elem.m_npcResID, actorEntity.ActorEntitySide);
        var player = FindEnemyPlayer(context, actorEntity);
        bool fromHitPoint = elem.m_position.m_type == SkillElemPositionType.FromHitPoint;
        // RandomPoint needs an actor as anchor for a summon point that is not a hit point, so the
        // caster stands in when the enemy has no player.
        if (elem.m_isUseSummonNpcPoint && !fromHitPoint && player == null)
            player = actorEntity;
        var monster = MonsterCfgMgr.Instance.GetMonsterCfg(elem.m_npcResID);
        var model = monster == null ? null : ModelConfigMgr.Instance.GetModelConfig(monster.ModelID);
        for (int i = 0; i < elem.m_summonNpcCount; i++)
        {
            // Drawn before the configuration check, so a missing monster or model uses up as many
            // random numbers as a present one.
            var point = RandomPoint(context, position, hitForward, elem, player);
            if (monster == null || model == null)
                continue;

            point = StopAtWall(context, position, point, actorEntity.Position, model.WalkRadius);
            var facing =
                fromHitPoint ? position - point
                : player != null ? player.Position - point
                : TSVector.forward;
            // Whoever calls them may be in mid leap.
            point.y = MoveUtil.GroundHeight;
            facing.y = FP.Zero;
            // A monster standing almost on the point it should face has no usable direction and
            // gets the default one.
            createData.SetBornPos(point, facing.sqrMagnitude > FP.EN4 ? facing : TSVector.forward);
            var npc = context.actorMgr.CreateActorEntity(createData, false);
            if (npc == null)
                continue;
            npc.transform.SetScale(monster.ModelScale);
            npc.Target = player;
        }
    }

    public static bool CastActorPosition(
        BattleContext context,
        TSVector position,
        FP radius,
        TSVector inDirNormal,
        out FP dist,
        FP maxDist,
        int layerMask
    ) => context.world.CircleCastQuick(position, radius, inDirNormal, out dist, maxDist, layerMask, 0);

    /// <summary>
    /// Returns the first player in the enemy list, or null. It overwrites the bullet manager's
    /// shared result list.
    /// </summary>
    private static ActorEntity? FindEnemyPlayer(BattleContext context, ActorEntity actor)
    {
        var enemies = context.bulletMgr.m_listResult;
        context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(actor), enemies);
        while (enemies.MoveNext())
            if (enemies.Current.ActorType == ActorEntityType.eGamePlayer)
                return enemies.Current;
        return null;
    }

    private static TSVector RandomPoint(
        BattleContext context,
        TSVector position,
        TSVector hitForward,
        SkillElemSummonNpc elem,
        ActorEntity? player
    )
    {
        var random = context.random;
        if (!elem.m_isUseSummonNpcPoint)
        {
            // Without a summon point the place is drawn in a circle round the world origin,
            // whatever the caster's position.
            var free = random.RandomInsideCircle(elem.m_range);
            return new TSVector(free.x, FP.Zero, free.y);
        }
        var place = elem.m_position;
        bool fromHitPoint = place.m_type == SkillElemPositionType.FromHitPoint;
        // The null-forgiving reads of player rest on SummonNpc, which fills in the caster for this
        // case. The offset turns with that actor, while for a hit point it is added as it stands.
        var center = fromHitPoint ? position + place.m_posOffset : player!.transform.TransformPoint(place.m_posOffset);
        var dir = fromHitPoint ? hitForward : player!.Forward;
        FP offset = TSMath.Abs(place.m_randomDeltaOffset);
        // Gives a ring: an offset of 2 and a range of 3 lie between 2 and 5. The number is drawn
        // even if the scatter below does not use it, so moving this line changes later draws.
        FP dist = random.Next(offset, offset + elem.m_range);
        if (place.m_randomDeltaMin < place.m_randomDeltaMax)
        {
            FP heading = GroundAngle.Heading(dir) - random.Next(place.m_randomDeltaMin, place.m_randomDeltaMax);
            return center + GroundAngle.Polar(dist, heading);
        }
        var scatter = random.RandomInsideCircle(elem.m_range);
        return center + new TSVector(GroundAngle.AwayFromZero(scatter.x, offset), FP.Zero, GroundAngle.AwayFromZero(scatter.y, offset));
    }

    private static TSVector StopAtWall(BattleContext context, TSVector from, TSVector point, TSVector casterPos, FP radius)
    {
        // Direction and length are measured from the caster, while the cast starts at from; for an
        // immediate summon by this handle both are the same place.
        var way = point - casterPos;
        FP length = way.magnitude;
        if (length < FP.EN4)
            return from;
        var dir = way / length;
        int mask = ActorEntityLayer.GetAllSceneColliderLayerMask();
        if (!CastActorPosition(context, from, radius, dir, out FP hit, length, mask))
            return point;
        // Stays a little short of the wall; the clamp keeps a very near wall from pushing the
        // point behind the start.
        return from + dir * TSMath.Max(hit - FP.EN1 * 3, FP.Zero);
    }
}
