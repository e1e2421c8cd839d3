namespace ResDef;

/// <summary>PvP parameters.</summary>
public enum PvpFuncID
{
    PvpMatchLevelInterval = 1,
    PvpMatchPlayerCount = 2,
    MatchConfirmMaxTime = 3,
    PvpMatchExpandSetTime = 4,
    PvpMatchExpandLevelMaxCount = 5,
    PvpMatchExpandDivisionMax = 6,
    FirstSeasonInitScore = 7,
    PvpReliveLadderPriceID = 8,
    PvpHpPromoteRatio = 9,
    CalcDivisionByRankMinScore = 10,
    PvpLvProtect = 11,
    PvpBattleMaxKill = 12,
    PvpBattleBeginCountdown = 13,
    PvpBattleEndCountdown = 14,
    PvpExpItemID = 15,
    PvpBattleMaxTime = 16,
    PvpSeasonTime = 17,
    PvpAreaSvrCount = 18,
    PvpCancelTeamPunish = 19,
    PvpReliveTime = 20,
    PvpCumuWinMaxRank = 21,
    PvpHisBattleDataMaxCnt = 22,
    PvpChapterID = 23,
    PvpMapGroupID = 24,
    PvpQuitMatchPunish = 25,
    PvpChampionFashionID = 26,
    PvpLikeDailyLimit = 27,
    PvpLikeDailyBootyID = 28,
}
