/*
 * Describes a hit as a shoot id with pooled records of the struck actors. A producer calls Set for
 * a single target, or Reset and then AddTarget for several. The manager fills in m_skillGID when
 * it raises the event.
 */
namespace BattleCore;

/// <summary>One actor struck by a hit.</summary>
public class SkillShootTargetData : FMemPoolObject
{
    public TSVector m_inDir;
    public ActorEntity? m_target;
    public bool m_isMiss;
    public bool m_isDead;
    public FP m_damageRatio;
    public FP m_fiveEleDamageRatio;

    /// <summary>
    /// Nothing to prepare, because Set overwrites all the fields.
    /// </summary>
    public void InitFromPool() { }

    /// <summary>
    /// Lets go of the actor, so that an idle record does not keep him reachable.
    /// </summary>
    public void Destroy() => m_target = null;

    public void Set(ActorEntity? targetActor, bool isMiss, bool isDead, TSVector inDir, FP damageRatio, FP fiveEleDamageRatio)
    {
        m_target = targetActor;
        m_isMiss = isMiss;
        m_isDead = isDead;
        m_inDir = inDir;
        m_damageRatio = damageRatio;
        m_fiveEleDamageRatio = fiveEleDamageRatio;
    }
}

/// <summary>A hit with the actors it struck. Its producer uses it again: read it only while the event runs.</summary>
public class SkillTriggleShootData
{
    public readonly List<SkillShootTargetData> m_listTarget = new(4);
    public int m_shootId;
    public uint m_skillGID;

    public SkillTriggleShootData() { }

    public SkillTriggleShootData(ActorEntity target, int shootId, TSVector shootInDir, DamageInfo? dmgInfo) =>
        Set(target, shootId, shootInDir, dmgInfo);

    public bool IsHaveTargetData => m_listTarget.Count > 0;

    public void Set(ActorEntity target, int shootId, TSVector shootInDir, DamageInfo? dmgInfo)
    {
        Reset(shootId);
        // Without damage info the hit counts as landed and not deadly, with both ratios at one.
        if (dmgInfo == null)
            AddTarget(target, false, false, shootInDir, FP.One, FP.One);
        else
            AddTarget(target, dmgInfo.isMiss, dmgInfo.isDead, shootInDir, dmgInfo.m_damageRatio, dmgInfo.m_fiveDamageRatio);
    }

    public void Reset(int shootId)
    {
        m_shootId = shootId;
        // The records go back to the pool, where a later Alloc may hand them out again, so nobody
        // may hold on to one past this point.
        foreach (var target in m_listTarget)
            FMemPool<SkillShootTargetData>.Instance.Free(target);
        m_listTarget.Clear();
    }

    public void AddTarget(ActorEntity? target, bool isMiss, bool isDead, TSVector inDir, FP damageRatio, FP fiveDamageRatio)
    {
        var data = FMemPool<SkillShootTargetData>.Instance.Alloc();
        data.Set(target, isMiss, isDead, inDir, damageRatio, fiveDamageRatio);
        m_listTarget.Add(data);
    }
}
