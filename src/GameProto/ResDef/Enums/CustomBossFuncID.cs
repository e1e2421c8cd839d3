namespace ResDef;

/// <summary>Custom-boss parameters.</summary>
public enum CustomBossFuncID
{
    CustomBossChapterID = 1,
    CustomBossWeakLevel = 2,
    CustomBossWeakBuffID = 3,
    CustomBossWeakTime = 4,
    CustomBossWeakCD = 5,
    CustomBossRandSkillCnt = 6,
    CustomBossReliveCnt = 7,
    CustomBossBattleTime = 8,
    CustomBossReportTotalTime = 9,
    CustomBossReportRangeTime = 10,
    CustomBossWorldMsgTotalTime = 11,
    CustomBossWorldMsgRangeTime = 12,
    CustomBossRerandSkillPriceid = 13,
    CustomBossInitSkillNum = 14,
}
