/*
 * Rewards the owner for the moves he uses. Both functions listen to his UseActiveSkill event from
 * OnCreate to OnDestroy and pass over skills without isZhaoShi. One adds mana directly; the other
 * counts moves in ActorData.TotalUseZhaoShiNum and turns full counts into further transformations
 * for entries of one type.
 */
namespace BattleCore;

/// <summary>Mana for every move (zhaoshi) used.</summary>
public sealed class BuffUseSkillAddMpFunc : BuffBaseFunc
{
    private uint m_addMpNum;

    public override void OnCreate()
    {
        m_addMpNum = Param(0);
        m_owner.Event.AddEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, CalAddMpNum, this);
    }

    public override void OnDestroy() =>
        m_owner.Event.RemoveEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, CalAddMpNum);

    private void CalAddMpNum(uint skillId, UseActiveSkillEventParam param)
    {
        ActorData data = m_owner.ActorData;
        // The sum is made in long so that it cannot overflow before the cap: 90 and 20 with a
        // MaxMP of 100 give 100.
        if (param.isZhaoShi)
            data.MP = (int)Math.Min(data.MP + (long)m_addMpNum, data.AttrData.MaxMP);
    }
}

/// <summary>More transformations for moves (zhaoshi) used.</summary>
public sealed class BuffAddBianShenNumFunc : BuffBaseFunc
{
    private uint m_resetNum;
    private uint m_addNum;
    private uint m_triggerBianShenType;
    private uint m_maxAddBianShenCnt;
    /// <summary>
    /// Stays 0 when no entry qualified at creation, and then the listener does nothing.
    /// </summary>
    private int m_activeBianShenType;

    public override void OnCreate()
    {
        m_resetNum = Param(0);
        m_addNum = Param(1);
        m_triggerBianShenType = Param(2);
        m_maxAddBianShenCnt = Param(3);
        foreach (BianShenEntry? entry in m_owner.ActorData.BianShenEntrys)
        {
            if (entry == null || entry.m_allSkillIdList.Count == 0 || entry.m_bianShenType != m_triggerBianShenType || !MayGrow(entry))
                continue;
            entry.m_maxTotalUseZhaoShiNum = (int)m_resetNum;
            m_activeBianShenType = entry.m_bianShenType;
        }
        m_owner.Event.AddEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, OnUseActiveSkill, this);
    }

    public override void OnDestroy() =>
        m_owner.Event.RemoveEventListener<uint, UseActiveSkillEventParam>(ActorEntityEventType.UseActiveSkill, OnUseActiveSkill);

    /// <summary>
    /// Compares what was added so far, not what is left, so using up transformations makes no room
    /// for more.
    /// </summary>
    private bool MayGrow(BianShenEntry entry) => entry.m_addBianShenCount < m_maxAddBianShenCnt;

    private void OnUseActiveSkill(uint skillId, UseActiveSkillEventParam param)
    {
        if (!param.isZhaoShi || m_activeBianShenType == 0)
            return;
        ActorData data = m_owner.ActorData;
        foreach (BianShenEntry? entry in data.BianShenEntrys)
        {
            // Moves count only while the entry has no transformation left; those used before that
            // are not saved up.
            if (entry == null || entry.m_leftBianShenCount >= 1 || !MayGrow(entry) || entry.m_bianShenType != m_activeBianShenType)
                continue;
            // The count lies with the actor, not with this function, so it outlasts the buff.
            data.TotalUseZhaoShiNum++;
            entry.m_maxTotalUseZhaoShiNum = (int)m_resetNum;
            if (data.TotalUseZhaoShiNum >= m_resetNum)
            {
                entry.m_leftBianShenCount += (int)m_addNum;
                entry.m_addBianShenCount += (int)m_addNum;
                // Subtracts instead of clearing, so a surplus stays: a count of 6 with 5 needed
                // leaves 1.
                data.TotalUseZhaoShiNum -= (int)m_resetNum;
            }
            // Sent for mere progress too, not only when a transformation was gained.
            m_owner.SendVisualEvent(EntityVisualEvent.ACTOR_BIANSHEN_LEFT_COUNT_CHANGE, m_owner, true, false);
        }
    }
}
