namespace BattleCore;

/// <summary>What an area does while it exists.</summary>
public interface IShootPointFunc
{
    void SetPosition(TSVector pos);
    void SetForward(TSVector forward);
    void SetTargetType(SkillDispTargetType type);
    void Destroy();

    /// <summary>An area that ends before its first fire still fires once.</summary>
    void CheckFirstFireOnFree(FP nowTime, int shootId, ActorEntitySideFilter side);

    /// <returns>False after the last fire.</returns>
    bool TryFire(FP nowTime, int shootId, ActorEntitySideFilter side);
    void SetHitFlag(bool flag);
    bool IsHitDestroy();
    void OnDrawGizmos();
}

internal static class ShootPointGizmos
{
    public static void Draw(TSVector center, TSVector forward, SkillShootTestParam param)
    {
        var driver = BattleContext.Driver;
        FP ahead = param.m_centerParam.m_distance;
        if (TSMath.Abs(ahead) > FP.EN2)
            center += TSVecterNormalizeUtil.TSVectorNormalized(forward) * ahead;
        if (param.m_type is SkillShootTestType.SHOOTTEST_RADIUS or SkillShootTestType.SHOOTTEST_RANGE)
            driver.DrawGizmozSphere(center, param.m_range.m_radiusOut);
        else
            driver.DrawGizmozCube(center, new TSVector(param.m_rect.m_width, FP.EN1 * 2, param.m_rect.m_length), forward);
    }
}
