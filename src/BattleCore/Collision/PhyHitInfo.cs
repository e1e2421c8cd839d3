/*
 * Carries the result of a cast; go is null without a hit.
 */
namespace BattleCore;

public struct PhyHitInfo
{
    public PhyGameObject? go;
    public TSVector point;
    public TSVector normal;
    public FP distance;
}
