/*
 * Finds places, directions and lines of sight for the behaviour tasks. Random numbers come from
 * context.random and obstacles from rays through context.world. The retry loops stop at their
 * first success, so the outcome of a ray decides how many numbers are drawn; moving a check or a
 * draw would shift all later draws.
 */
namespace BattleCore;

/// <summary>Where to go. Every draw counts for the replay, in number and order.</summary>
public static class AIHelper
{
    public static bool GetRandomValidPos(
        BattleContext context,
        FP minVal,
        FP maxVal,
        TSVector startPos,
        out TSVector pos,
        FP minDistance,
        bool needValidPos,
        int retryCnt
    )
    {
        // What the caller sees if every try fails.
        pos = startPos;
        // A count of 0 still gives one try, and 9 gives four.
        int tries = Math.Clamp(retryCnt, 1, 4);
        for (int i = 0; i < tries; i++)
        {
            FP dist = context.random.Next(minVal, maxVal);
            // No more free way is asked for than was drawn: with 3 wanted and 2 drawn, 2 is
            // enough. The lowered value holds for the following tries too.
            minDistance = TSMath.Min(dist, minDistance);
            FP angle = context.random.Next(FP.Zero, FP.PiTimes2);
            // Cosine and sine give a level vector of length 1, so the offset is dist long.
            TSVector offset = new TSVector(TSMath.Cos(angle), FP.Zero, TSMath.Sin(angle)) * dist;
            var candidate = new TSVector(startPos.x + offset.x, startPos.y, startPos.z + offset.z);
            // The ray goes first, and a blocked way skips the validity check. A rejected try has
            // used up two draws.
            if (!IsClear(context, startPos, offset, dist, minDistance) || (needValidPos && !IsValid(context, candidate)))
                continue;
            pos = candidate;
            return true;
        }
        return false;
    }

    public static bool GetRandomForward(
        BattleContext context,
        FP minDegree,
        FP maxDegree,
        TSVector startPos,
        out TSVector forward,
        FP minDistance,
        int retryCnt
    )
    {
        forward = TSVector.forward;
        int tries = Math.Clamp(retryCnt, 1, 4);
        for (int i = 0; i < tries; i++)
        {
            forward = DirOf(context.random.Next(minDegree, maxDegree));
            // With no minimum distance the first direction is taken without a ray. After a failure
            // forward holds the last one tried.
            if (minDistance <= FP.Zero || !RaycastScene(context, startPos, forward, minDistance, out _))
                return true;
        }
        return false;
    }

    /// <summary>To the next wall, or as far as wanted; the direction may rebound from the wall for the next time.</summary>
    public static bool GetMovePosByDir(
        BattleContext context,
        TSVector startPos,
        ref TSVector dir,
        out TSVector pos,
        FP maxDistance,
        FP radius,
        bool rebound,
        int layerMask = 0
    )
    {
        if (RaycastScene(context, startPos, dir, maxDistance, out PhyHitInfo hit))
        {
            // Mirrors the heading at the wall: (1, 0, 1) against the normal (-1, 0, 0) becomes
            // (-1, 0, 1). This call's pos depends only on the hit.
            if (rebound)
                dir = TSVector.Reflect(dir, hit.normal);
            // Steps back from the wall along its normal: a hit at x = 10 with normal (-1, 0, 0)
            // and radius 0.5 gives 9.5.
            pos = hit.point + hit.normal * radius;
        }
        else
        {
            pos = startPos + dir * maxDistance;
        }
        pos.y = MoveUtil.GroundHeight;
        return true;
    }

    /// <summary>Ahead, turned by so many degrees.</summary>
    public static TSVector DirOf(FP degree) => TSQuaternion.Euler(FP.Zero, degree, FP.Zero) * TSVector.forward;

    /// <summary>Below 0 every way is clear, at exactly 0 none.</summary>
    private static bool IsClear(BattleContext context, in TSVector startPos, in TSVector offset, FP dist, FP minDistance)
    {
        // AIPetFollowTask passes -1 to do without the ray.
        if (minDistance <= FP.Zero)
            return minDistance < FP.Zero;
        // A wall is tolerated from minDistance on: with 3 wanted, one at 4 passes and one at 2
        // does not.
        return !RaycastScene(context, startPos, offset, dist, out PhyHitInfo hit) || hit.distance >= minDistance;
    }

    /// <summary>Something as high as a boulder stands between the two: neither can hit the other.</summary>
    public static bool IsHidden(ActorEntity from, ActorEntity to)
    {
        TSVector way = to.Position - from.Position;
        // The ray is just as long as the way, so boxes behind the other actor do not count.
        return from.Context.world.Raycast(from.Position, way, way.magnitude, 1 << BattleLayer.ColliderSceneBoxLayer, out _, 0);
    }

    /// <summary>
    /// Without battle logic every place is valid.
    /// </summary>
    private static bool IsValid(BattleContext context, in TSVector pos) => context.logic?.CheckPosIsValid(pos.x, pos.z) ?? true;

    private static bool RaycastScene(BattleContext context, in TSVector from, in TSVector dir, FP dist, out PhyHitInfo hit) =>
        context.world.Raycast(from, dir, dist, ActorEntityLayer.GetAllSceneColliderLayerMask(), out hit, 0);
}
