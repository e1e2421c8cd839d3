/*
 * Creates one damage area when the element starts. An area whose life is bound to the skill is
 * remembered together with its m_sessSeq, and both go back to the bullet manager when the element
 * stops or is destroyed; other areas are not tracked here.
 */
namespace BattleCore;

/// <summary>Places a damage area, and ends it with the element when the two are bound.</summary>
public class SkillShootPointHandle(SkillElemShootPoint elemData) : SkillShootBaseHandle<SkillElemShootPoint>(elemData)
{
    private ShootPointBullet? m_bindBullet;
    private uint m_bindBulletSeq;

    public override void OnInit()
    {
        m_bindBullet = null;
        m_bindBulletSeq = 0;
    }

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        var bullet = Context.bulletMgr.CreateShootPointBullet(CreateBaseParam(), m_elemData, null, null, FP.One, FP.One);
        if (bullet == null || m_elemData.m_shootPointLife.m_lifeType != SkillShootPointLifeType.LifeBindWithSkill)
            return;
        m_bindBullet = bullet;
        m_bindBulletSeq = bullet.m_sessSeq;
    }

    public override void OnStop() => EndBound();

    public override void OnDestroy() => EndBound();

    public CreateBulletBaseParam CreateBaseParam() => Context.bulletMgr.CreateBaseParam(CasterActor, m_skillId, m_damageAttr);

    private void EndBound()
    {
        if (m_bindBullet == null)
            return;
        Context.bulletMgr.DestroyBindShootPointBullet(m_bindBullet, m_bindBulletSeq);
        // OnStop and OnDestroy both lead here, so the reference is dropped to make the second call
        // do nothing.
        m_bindBullet = null;
    }
}
