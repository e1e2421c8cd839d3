/*
 * Acts once, when the element starts: for the type ClearBullet the caster's side goes to the
 * battle's bullet manager, and other types do nothing. SkillClearComm takes the caster as an
 * argument, so it works without a handle.
 */
namespace BattleCore;

/// <summary>Clears the bullets that can hit the caster's side.</summary>
public class SkillClearComm(SkillElemClear elemData)
{
    public void Trigger(ActorEntity caster)
    {
        if (elemData.m_clearType == SkillElemClearType.ClearBullet)
            ClearBullet(caster);
    }

    public void ClearBullet(ActorEntity caster) => caster.Context.bulletMgr.ClearFlyBulletBySide(caster.ActorEntitySide);
}

public class SkillClearHandle(SkillElemClear elemData) : SkillTemplateHandle<SkillElemClear>(elemData)
{
    private readonly SkillClearComm m_comm = new(elemData);

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType) => m_comm.Trigger(CasterActor);
}
