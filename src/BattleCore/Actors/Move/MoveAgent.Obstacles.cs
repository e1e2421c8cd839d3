/*
 * Tests a step against walls and other agents before it is taken, and bends or slows it where it
 * can still be made. Walls are found with circle casts on the ground plane; CheckColliderWall
 * slides the step along them or, at a boulder, asks FindWayPast for a side. CheckColliderActor
 * runs CheckPushOrFlock over the enemy side first and the own side second, and the second pass
 * starts from the direction that the first one left. Directions are expected to have unit length,
 * because dot products are read as cosines and multiplied into speeds and distances.
 */
using System.Runtime.InteropServices;

namespace BattleCore;

// Walls, and others in the way.
public sealed partial class MoveAgent
{
    /// <summary>
    /// Eight slips of 0.3 reach 2.4 to either side; an edge farther away is not found.
    /// </summary>
    private const int LongestSlip = 8;
    /// <summary>
    /// A cosine against the wall's line: below 0.3 the step meets the wall less than about 17
    /// degrees off its normal.
    /// </summary>
    private static readonly FP s_straight = 3 * FP.EN1,
        s_slipStep = 3 * FP.EN1,
        s_slipSpeed = 7 * FP.EN1;

    public static TSVector GetMoveCheckPos(TSVector pos) => new(pos.x, MoveUtil.MoveCheckHeight, pos.z);

    public bool CircleCast(TSVector pos, FP radius, TSVector dir, out PhyHitInfo hit, FP dist, int layerMask) =>
        Context.world.CircleCast(
            new TSVector2(pos.x, pos.z),
            pos.y,
            radius,
            new TSVector2(dir.x, dir.z).normalized,
            dist,
            layerMask,
            out hit,
            0
        );

    public bool CheckIsColliderWall(TSVector heroPos, TSVector moveDir, FP radius, FP checkDist, int colliderMask) =>
        CheckIsColliderWall(heroPos, moveDir, radius, checkDist, colliderMask, out _);

    /// <summary>
    /// The start is moved to the common check height first, so the result does not depend on the
    /// height at which the actor stands.
    /// </summary>
    public bool CheckIsColliderWall(TSVector heroPos, TSVector moveDir, FP radius, FP checkDist, int colliderMask, out PhyHitInfo hit) =>
        CircleCast(GetMoveCheckPos(heroPos), radius, moveDir, out hit, checkDist, colliderMask);

    /// <summary>
    /// Turns the direction along a wall that is in the way; false when it
    /// leads straight into one. A boulder is passed on its nearer side.
    /// </summary>
    public bool CheckColliderWall(
        TSVector heroPos,
        ref TSVector moveDir,
        FP radius,
        FP checkDist,
        int colliderMask,
        out bool colliderWall,
        out FP colliderSpeedScale
    )
    {
        colliderSpeedScale = FP.One;
        colliderWall = CheckIsColliderWall(heroPos, moveDir, radius, checkDist, colliderMask, out PhyHitInfo hit);
        if (!colliderWall)
            return true;
        TSVector normal = hit.normal;
        normal.y = FP.Zero;
        // A normal that points almost straight up or down leaves no line to slide along, and
        // normalizing the rest would divide by nearly zero.
        if (normal.sqrMagnitude <= FP.EN4)
            return false;
        normal.Normalize();
        TSVector along = TSQuaternion.Left90Rotate * normal;
        FP dot = TSVector.Dot(along, moveDir);
        if (TSMath.Abs(dot) < s_straight && hit.go!.layer == BattleLayer.ColliderSceneBoxLayer)
        {
            // A nearly head-on step would hardly slide, so the boulder's edge is looked for and
            // the step goes fully sideways at 0.7 of its speed.
            int side = FindWayPast(heroPos, along, moveDir, radius, colliderMask);
            if (side == 0)
                return false;
            moveDir = along * side;
            colliderSpeedScale = s_slipSpeed;
            return true;
        }
        // Head-on neither side is favoured, so the step ends here instead of sliding.
        if (TSMath.Abs(dot) <= FP.EN4)
            return false;
        if (dot > FP.Zero)
        {
            moveDir = along;
        }
        else
        {
            // The wall's line has two directions. The one within 90 degrees of the wanted way is
            // taken, and dot turns positive with it to serve as speed factor.
            moveDir = TSQuaternion.Right90Rotate * normal;
            dot = -dot;
        }
        // With the default ratio of 1.3, a step at 45 degrees keeps 0.71 * 1.3 = 0.92 of its
        // speed; from a cosine of about 0.77 on it is not slowed.
        colliderSpeedScale = TSMath.Min(FP.One, dot * m_param.colliderSpeedRatio);
        return true;
    }

    /// <summary>1 or -1: along or against the edge, whichever end is nearer; 0: there is none near enough.</summary>
    private int FindWayPast(TSVector pos, TSVector along, TSVector moveDir, FP radius, int colliderMask)
    {
        // The distance grows in the outer loop and the side changes in the inner one, so the
        // nearer end wins; at equal distance side 1 does, being tried first.
        for (int step = 1; step <= LongestSlip; step++)
        {
            FP dist = s_slipStep * step;
            for (int side = 1; side >= -1; side -= 2)
            {
                TSVector way = along * side;
                // Both casts must be free: ahead from the shifted place, over half a unit, and
                // sideways from here to that place, so that another wall beside the boulder rules
                // this side out.
                if (
                    !CheckIsColliderWall(pos + way * dist, moveDir, radius, FP.Half, colliderMask)
                    && !CheckIsColliderWall(pos, way, m_param.walkRadius, dist, colliderMask)
                )
                    return side;
            }
        }
        return 0;
    }

    /// <summary>False when others block the way.</summary>
    public bool CheckColliderActor(
        TSVector currPos,
        ref TSVector moveDir,
        FP moveDist,
        FP flockSpeedScale,
        out bool moveChanged,
        out bool inFlockStatus,
        out FP moveScale
    )
    {
        moveChanged = false;
        inFlockStatus = false;
        moveScale = FP.One;
        if (
            (m_canPushOtherEnemy || m_needFlockWithEnemy)
            && !CheckPushOrFlock(
                currPos,
                ref moveDir,
                moveDist,
                m_enemySide,
                m_canPushOtherEnemy,
                m_needFlockWithEnemy,
                FP.One,
                ref moveChanged,
                ref moveScale
            )
        )
            return false;
        if (!m_needFlockWithSelfSide)
            return true;
        // Kept apart from moveChanged, which the enemy pass may have set already: inFlockStatus
        // reports a turn around the own side alone.
        bool flocked = false;
        if (
            !CheckPushOrFlock(
                currPos,
                ref moveDir,
                moveDist,
                new ActorEntitySideFilter(m_battleSide, false),
                false,
                true,
                flockSpeedScale,
                ref flocked,
                ref moveScale
            )
        )
            return false;
        if (flocked)
        {
            inFlockStatus = true;
            moveChanged = true;
        }
        return true;
    }

    /// <summary>Pushes whoever ahead can be pushed and turns aside before the first who can not; a second one of these blocks.</summary>
    public bool CheckPushOrFlock(
        TSVector currPos,
        ref TSVector moveDir,
        FP moveDist,
        ActorEntitySideFilter filter,
        bool canPushOther,
        bool needFlockMove,
        FP flockDistanceScale,
        ref bool moveChanged,
        ref FP moveScale
    )
    {
        // Held false during the scan, so that a scan of another agent started meanwhile, for
        // example by a push callback, can not push this one. Both ways out have to restore it.
        bool canBePushed = m_canBePushMoved;
        m_canBePushMoved = false;
        FP radius = CheckActorRadius;
        bool flocked = false;
        foreach (MoveAgentList list in m_agentMgr.AllLists)
        {
            if (!filter.IsMatch(list.m_battleSide))
                continue;
            // Pushing moves agents, but none comes or goes meanwhile.
            foreach (MoveAgent other in CollectionsMarshal.AsSpan(list.m_listAgent))
            {
                if (!other.m_canBlockOther || ReferenceEquals(other, this))
                    continue;
                TSVector way = other.m_trans.position - currPos;
                FP reach = (radius + other.CheckActorRadius) * flockDistanceScale;
                if (IsClearlyApart(way, reach))
                    continue;
                way.y = FP.Zero;
                // At the same spot there is no direction to push or turn in, so such a pair is
                // passed over.
                if (way.IsNearlyZero() || way.sqrMagnitude > reach * reach)
                    continue;
                way.Normalize();
                FP dot = TSVector.Dot(way, moveDir);
                // Whoever is beside or behind does not hinder: below 0.1 the other is more than
                // about 84 degrees off the way.
                if (dot < FP.EN1)
                    continue;
                if (canPushOther && other.m_canBePushMoved)
                {
                    // The more squarely the other is hit, the closer the scale gets to
                    // m_pushOtherEnemyScale. With 0.5 there and a dot of 0.8 it is 0.6, and a step
                    // of 0.1 pushes him by 0.1 * 0.8 * 0.6 = 0.048. With several pushed, the last
                    // one sets the scale.
                    moveScale = TSMath.Lerp(m_pushOtherEnemyScale, FP.One, FP.One - dot);
                    other.PushForward(way, moveDist * dot * moveScale);
                }
                else if (needFlockMove && flocked)
                {
                    m_canBePushMoved = canBePushed;
                    return false;
                }
                else if (needFlockMove)
                {
                    // Of the two directions past the other, the one that still leads forward is
                    // taken; if he is dead ahead, the right one. Agents later in the scan are
                    // measured against the new direction.
                    TSVector left = TSQuaternion.Left90Rotate * way;
                    moveDir = TSVector.Dot(left, moveDir) > FP.Zero ? left : TSQuaternion.Right90Rotate * way;
                    flocked = true;
                    moveChanged = true;
                }
            }
        }
        m_canBePushMoved = canBePushed;
        return true;
    }

    /// <summary>Spares most pairs the exact test without changing its answers.</summary>
    private static bool IsClearlyApart(in TSVector way, FP reach)
    {
        // A distance along one axis that exceeds the reach puts the whole distance beyond it. The
        // exact test squares the reach, hence the absolute value; the 0.01 leaves room for
        // rounding.
        FP clear = TSMath.Abs(reach) + FP.EN2;
        return way.x > clear || way.x < -clear || way.z > clear || way.z < -clear;
    }
}
