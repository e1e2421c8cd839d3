namespace BattleCore;

/// <summary>Gives a buff to the caster or his owner; targets get theirs through hits.</summary>
public class SkillBuffHandle(SkillElemBuff elemData) : SkillTemplateHandle<SkillElemBuff>(elemData)
{
    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        int buffId = GetBuffId(m_elemData.m_buffIdSourceType, m_elemData.m_buffId, m_elemData.m_buffIndex, m_skillId);
        if (buffId == 0)
            return;
        var owner = CasterActor.GetOwnerEntity();
        switch (m_elemData.m_objectType)
        {
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER:
                AddBuff(CasterActor, buffId);
                break;
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER_OWNER:
                AddBuff(owner, buffId);
                break;
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER_AND_OWNER:
                AddBuff(CasterActor, buffId);
                if (owner != CasterActor)
                    AddBuff(owner, buffId);
                break;
        }
    }

    private void AddBuff(ActorEntity? target, int buffId) => Context.damageHelper.AddBuff(target, CasterActor, buffId, m_skillId, 0);

    /// <summary>The buff an element names itself, or an entry of its skill's row; 0 when the row has no such entry.</summary>
    public static int GetBuffId(SKillBuffIdSourceType source, int buffId, int buffIndex, uint skillId)
    {
        if (source == SKillBuffIdSourceType.SpecBuffId)
            return buffId;
        var ids = SkillConfigMgr.Instance.GetSkillBaseConfig(skillId)?.BuffID;
        return ids != null && (uint)buffIndex < (uint)ids.Length ? ids[buffIndex] : 0;
    }
}
