namespace BattleCore;

/// <summary>What one player may choose from now, and how often he may choose after that.</summary>
public sealed class PlayerRandomSkillData : BattleMiJingSkillData
{
    /// <summary>Whether this skill was offered there.</summary>
    public bool CheckLvUpSkillEvent(uint gid, int skillId, bool remove)
    {
        foreach (LevelEventParam offer in m_skillCacheList)
        {
            if (offer.GID != gid)
                continue;
            if (offer.SkillList.Contains(skillId))
            {
                if (remove)
                    Close(offer);
                return true;
            }
            BLogger.Warning(
                "[battle]CheckLvUpSkillEvent error! gid:{0}. playerSelectSkillId:{1}. cacheId:[{2}]",
                gid,
                skillId,
                string.Join('.', offer.SkillList)
            );
        }
        return false;
    }

    /// <summary>He wants others.</summary>
    public bool CheckReRandomSkillEvent(uint gid)
    {
        if (m_skillCacheList.Find(offer => offer.GID == gid) is not { } open)
            return false;
        Close(open);
        return true;
    }

    private void Close(LevelEventParam offer)
    {
        m_skillCacheList.Remove(offer);
        SetPlayerNotWaiting();
    }
}
