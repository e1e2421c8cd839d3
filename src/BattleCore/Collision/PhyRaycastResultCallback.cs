/*
 * Translates the fixture reports of a cast into one PhyHitInfo in battle space. Init must run
 * before each cast, because it clears the last hit and sets the height and length that the
 * callback uses.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>Keeps the last hit that a cast reports, which is the nearest.</summary>
public sealed class PhyRaycastResultCallback
{
    private FP m_height;
    private FP m_dist;

    public readonly CastCallback ClosestHit;
    public PhyHitInfo m_hit;

    public PhyRaycastResultCallback() => ClosestHit = RaycastCallback;

    public void Init(FP height, FP distance)
    {
        m_hit = default;
        m_height = height;
        m_dist = distance;
    }

    private FP RaycastCallback(Fixture fixture, TSVector2 p, TSVector2 n, FP fraction)
    {
        if (fixture.Body.UserData is PhyGameObject go)
        {
            m_hit.go = go;
            m_hit.point = new TSVector(p.x, m_height, p.y);
            m_hit.normal = new TSVector(n.x, FP.Zero, n.y);
            // The fraction is a share of the cast length: 0.25 of 8 gives 2.
            m_hit.distance = fraction * m_dist;
        }
        // Clips the cast at this hit, so that later reports can only be nearer.
        return fraction;
    }
}
