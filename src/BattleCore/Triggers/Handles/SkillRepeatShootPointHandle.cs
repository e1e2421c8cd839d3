/*
 * Creates shoot-point bullets for skill triggers, with each handler accepting only the configured
 * places that suit it: caster or target for shots, the hit point for walls, the caster for self
 * triggers. The handlers build base parameters from the caster and skill, then pass them to the
 * bullet manager with an optional limit shared through the play data.
 */
namespace BattleCore;

/// <summary>Places damage areas where hits happen.</summary>
public class SkillRepeatShootPointHandle(SkillElemShootPoint elemData) : SkillTemplateRepeatHandle<SkillElemShootPoint>(elemData)
{
    private SkillElemPositionType PlaceType => m_elemData.m_position.m_type;

    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        return CheckOwnShootId(m_elemData.m_impactData.m_shootId, false);
    }

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        if (PlaceType is not (SkillElemPositionType.FromCaster or SkillElemPositionType.FromTarget))
            return;
        // Built once, since caster, skill and damage are the same for each target; the damage
        // ratios come from the single hit.
        var baseParam = m_context.bulletMgr.CreateBaseParam(caster, m_skillId, m_damageAttr);
        for (int i = 0; i < shootData.m_listTarget.Count; i++)
        {
            var hit = shootData.m_listTarget[i];
            if (CanTrigger(hit))
                m_context.bulletMgr.CreateShootPointBullet(
                    baseParam,
                    m_elemData,
                    hit.m_target,
                    GetShareLimit(),
                    hit.m_damageRatio,
                    hit.m_fiveEleDamageRatio
                );
        }
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData)
    {
        if (PlaceType != SkillElemPositionType.FromHitPoint)
        {
            BLogger.EditorWarning("invalid position type: {0}", PlaceType);
            return;
        }
        var baseParam = m_context.bulletMgr.CreateBaseParam(caster, m_skillId, m_damageAttr);
        // Lifts the area slightly along y, off the exact point that was hit.
        var pos = triggerData.hitPos + new TSVector(FP.Zero, FP.EN2, FP.Zero);
        m_context.bulletMgr.CreateShootPointBullet(baseParam, m_elemData, pos, TSVector.forward, GetShareLimit());
    }

    public override void OnSelfTrigger(ActorEntity caster)
    {
        if (PlaceType != SkillElemPositionType.FromCaster)
            return;
        var baseParam = m_context.bulletMgr.CreateBaseParam(caster, m_skillId, m_damageAttr);
        // There is no hit to take a target or ratios from, so the target is null and both ratios
        // are one.
        m_context.bulletMgr.CreateShootPointBullet(baseParam, m_elemData, null, GetShareLimit(), FP.One, FP.One);
    }

    public override void OnTranslateFinish(ActorEntity caster, int transId) => OnSelfTrigger(caster);

    /// <summary>
    /// An interval below FP.EN4 counts as no sharing and gives null, as does missing play data.
    /// Otherwise the limit comes from the play data, which creates it on first need.
    /// </summary>
    private SkillShootPointNumLimit? GetShareLimit() =>
        m_elemData.m_shareFireInterval >= FP.EN4 ? m_ownPlayData?.TryGetOrCreateShareLimit(m_elemData.m_shareFireInterval) : null;
}
