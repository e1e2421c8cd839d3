namespace BattleCore;

/// <summary>Casts the player's spirit skills in their order.</summary>
public sealed class YuanShenSkillCmpt : ActorEntityCmpt
{
    public override void Awake()
    {
        AddEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, OnUseActiveSkill);
        AddEventListener(ActorEntityEventType.ActorUseLongHunSkill, OnActorUseLongHunSkill);
    }

    private LongHunSkillConfig? CurSkillCfg() =>
        m_actor.ActorData.GetCurLongHunSkillEntry() is { m_skillID: not 0, m_skillLevel: not 0 } entry
            ? LongHunConfigMgr.Instance.GetSkillCfg((uint)entry.m_skillID, entry.m_skillLevel)
            : null;

    private void OnActorUseLongHunSkill()
    {
        if (m_actor.ActorData.LongHunSkillIsInCD() || CurSkillCfg() is not { } row)
            return;
        m_actor.SkillCaster?.PlaySkill(row.ActiveSkillID, m_actor.Target, forceCaster: true, isZhaoShi: true);
        Context.logic?.OnCmdSkill(m_actor, row.ActiveSkillID);
    }

    /// <summary>Only a cast that really began takes the skill away.</summary>
    private void OnUseActiveSkill(uint skillID, UseActiveSkillEventParam param)
    {
        if (CurSkillCfg() is not { } row || row.ActiveSkillID != skillID)
            return;
        m_actor.ActorData.UseLongHunSkill();
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_LONGHUN_SKILL_PLAY, null, true, false);
    }
}
