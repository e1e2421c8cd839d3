namespace BattleCore;

/// <summary>What one player may choose from now, and how often he may choose after that.</summary>
public sealed class PlayerRandomSkillData(ulong roleId)
{
    private readonly List<LevelEventParam> m_playerSKillCacheList = [];
    private readonly Queue<RandomSkillParam> m_playerWaitingQueue = [];
    private FP m_beginWaitingLearnTime = -FP.One;

    public readonly ulong RoleId = roleId;

    public bool IsPlayerWaitingLearn() => m_beginWaitingLearnTime >= FP.One;
    public FP GetWaitingTime() => m_beginWaitingLearnTime;
    public void SetPlayerWaiting(FP time) => m_beginWaitingLearnTime = time;
    public void SetPlayerNotWaiting() => m_beginWaitingLearnTime = -FP.One;
    public void EnqueueWaitingEvent(RandomSkillParam param) => m_playerWaitingQueue.Enqueue(param);
    public RandomSkillParam? DequeueWaitingEvent() => m_playerWaitingQueue.TryDequeue(out RandomSkillParam? next) ? next : null;
    public void RecordLvUpSkill(LevelEventParam offer) => m_playerSKillCacheList.Add(offer);
    public LevelEventParam? GetLastLvUpSkillParam() => m_playerSKillCacheList.Count == 0 ? null : m_playerSKillCacheList[0];

    /// <summary>Whether this skill was offered there.</summary>
    public bool CheckLvUpSkillEvent(uint gid, int skillId, bool remove)
    {
        foreach (LevelEventParam offer in m_playerSKillCacheList)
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
                "[battle]CheckLvUpSkillEvent error! gid:{0}. playerSelectSkillId:{1}. cacheId:[{2}]", gid, skillId, string.Join('.', offer.SkillList));
        }
        return false;
    }

    /// <summary>He wants others.</summary>
    public bool CheckReRandomSkillEvent(uint gid)
    {
        if (m_playerSKillCacheList.Find(offer => offer.GID == gid) is not { } open)
            return false;
        Close(open);
        return true;
    }

    private void Close(LevelEventParam offer)
    {
        m_playerSKillCacheList.Remove(offer);
        SetPlayerNotWaiting();
    }
}
