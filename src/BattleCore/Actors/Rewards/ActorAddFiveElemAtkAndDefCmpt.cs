namespace BattleCore;

/// <summary>
/// Notes, in hell levels, the element skills that the player's choices have earned. It comes before the caster, so the player
/// learns them once he is complete.
/// </summary>
public sealed class ActorAddFiveElemAtkAndDefCmpt : ActorEntityCmpt
{
    public override void Awake() => CheckAddFiveElemAtkAndDef();

    public void CheckAddFiveElemAtkAndDef()
    {
        if (m_actor.CreateData.m_playerParam == null || m_actor is not PlayerEntity player)
            return;
        foreach (WuXingSkillActiveAddAttrConfig row in HellLevelCfgMgr.Instance.GetWuXingSkillActiveAddAttrCfgs())
        {
            if (CheckCanActive(row))
                player.LearnFiveElemSkill(row.AddSkillLibID, true, true);
        }
    }

    /// <summary>Each skill of the group is counted by itself.</summary>
    public bool CheckCanActive(WuXingSkillActiveAddAttrConfig subCfg)
    {
        foreach (
            RandomSkillLibGroupConfig entry in HellLevelCfgMgr.Instance.GetRandomSkillLibGroupCfgList(subCfg.RandomSkillLibGroupID) ?? []
        )
        {
            if (GetHasLearnSkillNum((uint)entry.RandomSkillLibID) >= subCfg.ActiveNeedNum)
                return true;
        }
        return false;
    }

    public int GetHasLearnSkillNum(uint skillId)
    {
        int count = 0;
        foreach (uint learnt in m_actor.CreateData.m_playerParam?.SelectSkillList ?? [])
        {
            if (learnt == skillId)
                count++;
        }
        return count;
    }
}
