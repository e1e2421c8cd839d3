namespace BattleCore;

/// <summary>Remembers for each actor when he may be hit again, so that an area does not hit him on every tick.</summary>
public class SkillShootPointNumLimit
{
    private readonly List<SkillShootPointNumRecord> m_listRecord = new(4);
    private FP m_hitDurTime;

    public void Init(FP hitDuration) => m_hitDurTime = hitDuration;

    /// <summary>Whether the actor may be hit now. If so, his next waiting time starts.</summary>
    public bool CheckHitRecord(FP nowTime, ActorEntity actor)
    {
        for (int i = 0; i < m_listRecord.Count; i++)
        {
            var record = m_listRecord[i];
            if (record.m_actor == actor)
            {
                if (record.m_nextCanHitTime > nowTime)
                    return false;
                m_listRecord[i] = new SkillShootPointNumRecord(actor, nowTime + m_hitDurTime);
                return true;
            }
            if (record.m_actor == null)
                m_listRecord.RemoveAt(i--);
        }
        m_listRecord.Add(new SkillShootPointNumRecord(actor, nowTime + m_hitDurTime));
        return true;
    }

    public void Destroy() => m_listRecord.Clear();
}

public readonly struct SkillShootPointNumRecord(ActorEntity actor, FP nextCanHitTime)
{
    public readonly ActorEntity m_actor = actor;
    public readonly FP m_nextCanHitTime = nextCanHitTime;
}
