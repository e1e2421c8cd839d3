namespace GameLogic;

/// <summary>Shows where a shot would go that glances off walls.</summary>
public sealed class ActorLineEffectCmpt : ActorCmpt
{
    const uint LineEffect = 153;
    const float MaxDistance = 10;
    const int MaxReflectCnt = 3;

    static readonly BattleCore.SkillBulletHitLayerMask s_all = new()
    {
        m_maskWall = true,
        m_maskGround = true,
        m_maskItem = true,
        m_maskActor = true,
    };

    ulong m_lineEffectId;

    protected override void OnAttach()
    {
        if (CommonEffectConfigMgr.Instance.GetCommonEffectConfig(LineEffect) is not { } row)
            return;
        m_lineEffectId = EffectSys.Instance.CreateLineRenderEffect(
            row.EffectPath,
            new(OwnActor, DummyPoint.DM_ACTOR_S_BREAST),
            Quaternion.Identity,
            1,
            0,
            0,
            true,
            ActorLayer.GetSceneColliderLayerMask(s_all),
            MaxReflectCnt,
            MaxDistance,
            new(EffectNumLimitType.SkillEffect),
            special: true
        );
    }

    protected override void OnDetach() => EffectSys.Instance.End(ref m_lineEffectId);
}
