namespace BattleCore;

/// <summary>In the secret realm and against hordes one offer of skills is open at a time; the others wait.</summary>
public class BattleMiJingSkillData
{
    private static readonly FP s_notWaiting = -1;

    public ulong RoleId;

    /// <summary>Sent and not answered, oldest first.</summary>
    protected readonly List<LevelEventParam> m_skillCacheList = [];

    private readonly Queue<RandomSkillParam> m_playerWaitingQueue = [];
    private FP m_beginWaitingLearnTime = s_notWaiting;

    public bool IsPlayerWaitingLearn() => m_beginWaitingLearnTime >= FP.One;

    public FP GetWaitingTime() => m_beginWaitingLearnTime;

    public void SetPlayerWaiting(FP time) => m_beginWaitingLearnTime = time;

    public void SetPlayerNotWaiting() => m_beginWaitingLearnTime = s_notWaiting;

    public LevelEventParam? GetLastLvUpSkillParam() => m_skillCacheList.FirstOrDefault();

    public void RecordLvUpSkill(LevelEventParam param) => m_skillCacheList.Add(param);

    public bool CheckSkillFinish() => m_skillCacheList.Count == 0;

    public void EnqueueWaitingEvent(RandomSkillParam param) => m_playerWaitingQueue.Enqueue(param);

    public RandomSkillParam? DequeueWaitingEvent() => m_playerWaitingQueue.TryDequeue(out RandomSkillParam? param) ? param : null;

    public bool RemoveLvUpSkillData(uint gid, int skillId)
    {
        int index = m_skillCacheList.FindIndex(offer => offer.GID == gid && offer.SkillList.Contains(skillId));
        if (index < 0)
        {
            BLogger.Warning(
                CheckSkillFinish()
                    ? "MiJing Skill cache empty. gid is {0}, skillId is {1}"
                    : "MiJing Skill cache don't contain. gid is {0}, skillId is {1}",
                gid,
                skillId
            );
            return false;
        }
        m_skillCacheList.RemoveAt(index);
        SetPlayerNotWaiting();
        return true;
    }
}
