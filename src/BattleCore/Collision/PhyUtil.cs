/*
 * Lifts flat vectors into battle space, with flat y becoming z, and offers a ray cast that
 * normalizes its flat direction with its own helper before it calls PhyWorld.
 */
namespace BattleCore;

public static class PhyUtil
{
    public static TSVector PhyVed2ToVec3(TSVector2 v) => new(v.x, FP.Zero, v.y);

    public static TSVector PhyVed2ToVec3(TSVector2 v, FP y) => new(v.x, y, v.y);
}

public static class PhyWorldRaycastUtil
{
    /// <summary>As the world's own, except that shorter directions count as none.</summary>
    public static bool Raycast(
        BattleContext context,
        TSVector point1,
        TSVector dir,
        FP dist,
        int layerMask,
        out PhyHitInfo hit,
        int exceptTag = 0
    )
    {
        var flat = new TSVector2(dir.x, dir.z);
        TSVecterNormalizeUtil.TSVector2Normalize(ref flat);
        // The full dir goes along too, because its slope decides where the ray meets the ground.
        return context.world.Raycast(point1, dir, flat, dist, layerMask, out hit, exceptTag);
    }
}
