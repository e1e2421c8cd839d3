using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>
/// Finds actors by shapes; they are no bodies of the collision
/// world. Results come in the order of the actors, not of distance.
/// </summary>
public sealed class ActorPhysics(ActorEntityMgr ownMgr)
{
    private readonly ActorRaycastInput m_raycastInput = new();
    private readonly ActorSpherecastInput m_spherecastInput = new();
    private readonly ActorSphereOverlapInput m_sphereOverlapInput = new();
    private readonly ActorRangeOverlapInput m_rangeOverlapInput = new();
    private readonly ActorBoxOverlapInput m_boxOverlapInput = new();
    private readonly FMultiList<ActorEntity> m_listResult = new();

    public void RaycastActor(TSVector startPos, TSVector dir, FP dist, List<ActorEntity> listResult, ActorEntitySideFilter side)
    {
        if (!Gather(listResult, side))
            return;
        m_raycastInput.Set(startPos, dir, dist);
        Collect(m_raycastInput, listResult);
    }

    public void SphereCastActor(
        TSVector startPos,
        FP radius,
        TSVector dir,
        FP dist,
        List<ActorEntity> listResult,
        ActorEntitySideFilter side
    )
    {
        if (!Gather(listResult, side))
            return;
        m_spherecastInput.Set(startPos, radius, dir, dist);
        Collect(m_spherecastInput, listResult);
    }

    public void SphereOverlapActor(TSVector centerPos, FP radius, List<ActorEntity> listResult, ActorEntitySideFilter side)
    {
        if (!Gather(listResult, side))
            return;
        m_sphereOverlapInput.Set(centerPos, radius);
        Collect(m_sphereOverlapInput, listResult);
    }

    /// <param name="degree">The whole opening of the sector.</param>
    public void RangeOverlapActor(
        TSVector centerPos,
        FP radius,
        TSVector forward,
        FP degree,
        List<ActorEntity> listResult,
        ActorEntitySideFilter side
    )
    {
        if (!Gather(listResult, side))
            return;
        m_rangeOverlapInput.Set(centerPos, radius, forward, degree);
        Collect(m_rangeOverlapInput, listResult);
    }

    public void BoxOverlapActor(
        TSVector center,
        FP width,
        FP length,
        TSVector forward,
        List<ActorEntity> listResult,
        ActorEntitySideFilter side
    )
    {
        if (!Gather(listResult, side))
            return;
        m_boxOverlapInput.Set(center, width, length, forward);
        Collect(m_boxOverlapInput, listResult);
    }

    /// <summary>This one actor, whatever his state.</summary>
    public bool BoxOverlapActor(TSVector center, FP width, FP Height, TSVector forward, ActorEntity target)
    {
        m_boxOverlapInput.Set(center, width, Height, forward);
        return m_boxOverlapInput.CheckOverlap(target);
    }

    public static bool FilterActor(ActorEntity actor) => !actor.IsVirtualSpirit && !actor.IsDied && actor.ColliderEnable;

    public static bool CheckHight(FP h, ActorEntity actor) => actor.Position.y <= h;

    public static bool CheckLineOverlap(
        in TSVector2 linePos1,
        in TSVector2 linePos2,
        FP inputH,
        in TSVector2 center,
        FP radius,
        FP actorFoot,
        FP actorHead
    ) => inputH >= actorFoot && inputH <= actorHead && CheckLineOverlap(linePos1, linePos2, center, radius);

    public static bool CheckLineOverlap(in TSVector2 linePos1, in TSVector2 linePos2, in TSVector2 center, FP radius)
    {
        FP radiusSqr = radius * radius;
        TSVector2 way = linePos1 - center;
        FP wayDot = TSVector2.Dot(way, way);
        if (wayDot <= radiusSqr || TSVector2.DistanceSquared(linePos2, center) <= radiusSqr)
            return true;
        TSVector2 line = linePos2 - linePos1;
        FP b = TSVector2.Dot(way, line);
        FP a = TSVector2.Dot(line, line);
        FP disc = b * b - a * (wayDot - radiusSqr);
        if (disc < FP.Zero || a < Settings.Epsilon)
            return false;
        FP t = -(b + TSMath.Sqrt(disc));
        return t >= FP.Zero && t <= a;
    }

    private bool Gather(List<ActorEntity> listResult, ActorEntitySideFilter side)
    {
        listResult.Clear();
        ownMgr.GetAllActorsBySide(side, m_listResult);
        return !m_listResult.IsEmpty;
    }

    private void Collect(ActorCastInput shape, List<ActorEntity> listResult)
    {
        while (m_listResult.MoveNext())
        {
            if (FilterActor(m_listResult.Current) && shape.CheckOverlap(m_listResult.Current))
                listResult.Add(m_listResult.Current);
        }
    }
}
