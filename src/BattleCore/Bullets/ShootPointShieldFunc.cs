/*
 * Puts one dynamic collider into the collision world and moves it along with the shoot point. Init
 * creates it at the origin, SetPosition and SetForward then place and turn it, and Destroy takes
 * it out again. The shield itself does not fire: TryFire and IsHitDestroy return false, and the
 * remaining hooks are empty.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>Stands in the collision world and stops the bullets of the other side like a wall.</summary>
public class ShootPointShieldFunc : IShootPointFunc
{
    private BattleContext m_context = null!;
    private SkillShootTestParam m_testParam = null!;
    /// <summary>
    /// Position and direction are kept here as well, because PhyGameObject can only be set, not
    /// read, and OnDrawGizmos needs both.
    /// </summary>
    private TSVector2 m_center;
    private TSVector2 m_forward;
    /// <summary>
    /// Null before Init and after Destroy; SetPosition and SetForward then do nothing.
    /// </summary>
    private PhyGameObject? m_phyGo;

    public BattleContext Context => m_context;

    public void Init(BattleContext context, SkillShootTestParam testParam, int shiledLayer, int colliderTag)
    {
        m_context = context;
        m_testParam = testParam;
        // Only the radius type makes a circle; any other type makes a box from m_rect.
        m_phyGo =
            testParam.m_type == SkillShootTestType.SHOOTTEST_RADIUS
                ? context.world.AddCircleCollider(
                    "shootpointshiled",
                    TSVector2.zero,
                    TSVector2.up,
                    testParam.m_range.m_radiusOut,
                    shiledLayer,
                    BodyType.Dynamic,
                    colliderTag
                )
                : context.world.AddBoxCollider(
                    "shootpointshiled",
                    TSVector2.zero,
                    TSVector2.up,
                    new TSVector2(testParam.m_rect.m_width, testParam.m_rect.m_length),
                    shiledLayer,
                    BodyType.Dynamic,
                    colliderTag
                );
    }

    public void SetPosition(TSVector pos)
    {
        if (m_phyGo == null)
            return;
        // The height is dropped and battle z becomes the flat y.
        m_center = new TSVector2(pos.x, pos.z);
        m_phyGo.Position = m_center;
    }

    public void SetForward(TSVector forward)
    {
        if (m_phyGo == null)
            return;
        m_forward = new TSVector2(forward.x, forward.z).normalized;
        m_phyGo.Forward = m_forward;
    }

    public void Destroy()
    {
        if (m_phyGo != null)
            m_context.world.RemoveGameObject(m_phyGo);
        // Cleared so that a second Destroy does not remove the collider again.
        m_phyGo = null;
    }

    public void SetTargetType(SkillDispTargetType type) { }

    public void SetHitFlag(bool flag) { }

    public void CheckFirstFireOnFree(FP nowTime, int shootId, ActorEntitySideFilter side) { }

    public bool TryFire(FP nowTime, int shootId, ActorEntitySideFilter side) => false;

    public bool IsHitDestroy() => false;

    public void OnDrawGizmos() =>
        ShootPointGizmos.Draw(new TSVector(m_center.x, FP.One, m_center.y), new TSVector(m_forward.x, FP.Zero, m_forward.y), m_testParam);
}
