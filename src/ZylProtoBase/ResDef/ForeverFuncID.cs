namespace ResDef;

/// <summary>Endless-challenge parameters.</summary>
public enum ForeverFuncID
{
    ForeverFreeCount = 1,
    ForeverChallengeItemID = 2,
    ForeverChallengeItemCount = 3,
    ForeverChallengeMaxCount = 4,
    ForeverPrepareTime = 5,
    ForeverMonsterRefreshTime = 6,
    ForeverMaxReliveTime = 7,
    ForeverReliveDiamond = 8,
    ForeverChallengeTime = 9,
    ForeverChapterID = 10,
    ForeverBossTipsShowTime = 11,
    ForeverOtherTipsShowTime = 12,
    ForeverAwardScoreMailID = 13,
    ForeverMaxForeverScoreLimit = 14,
    ForeverBattleEndCountdown = 15,
    ForeverMaxTipsNum = 16,
    ForeverModelScaleFactor = 17,
    MonsterNumMaxLimit1 = 18,
    MonsterNumMaxLimit1_Intervel = 19,
    MonsterNumMaxLimit2 = 20,
    MonsterNumMaxLimit2_Intervel = 21,
    MonsterNumMaxLimit3 = 22,
    MonsterNumMaxLimit3_Intervel = 23,
    MonsterNumMaxLimit = 24,
    MonsterDefaultSpawnInterver = 25,
}
